namespace Ironvale.ContentBuild.Models;

/// <summary>The name of a model and the code that builds it.</summary>
public sealed record ModelRecipe(string Name, Action<MeshBuilder> Build)
{
    /// <summary>Other names under which the same model is found.</summary>
    public IReadOnlyList<string> Aliases { get; init; } = [];

    /// <summary>Belongs to the Concession, whose images use cold evening light.</summary>
    public bool IsSkarn { get; init; }

    /// <summary>The name of its animator; empty for static models.</summary>
    public string Animator { get; init; } = "";

    public ModelFacing Facing { get; init; } = ModelFacing.Forward;

    /// <summary>Models that never rotate are drawn without the faces that the game camera can't see.</summary>
    public bool NeverTurns { get; init; }

    /// <summary>Below 1 for the low-detail version used in crowds, above 1 for close-ups.</summary>
    public float Detail { get; init; } = 1;

    /// <summary>Whether it is drawn by Brask/Standard/CloseUp, which reads from its liveries what it is made of.</summary>
    public bool IsCloseUp => Detail > 1;

    /// <summary><inheritdoc cref="MeshBuilder.ThinnestRod"/></summary>
    public float ThinnestRod { get; init; }

    /// <summary>The resolutions of simpler versions for small sizes on the screen, in pixels per metre, the highest first.</summary>
    public IReadOnlyList<float> Levels { get; init; } = [];
}
