namespace Ironvale.ContentBuild.Models;

/// <summary>One model of the game: under which name it is packed and how it is built.</summary>
public sealed record ModelRecipe(string Name, Action<MeshBuilder> Build)
{
    /// <summary>Other names under which the same model is found.</summary>
    public IReadOnlyList<string> Aliases { get; init; } = [];

    /// <summary>Belongs to the Concession, whose pictures are lit by its cold evening.</summary>
    public bool IsSkarn { get; init; }

    /// <summary>The animator that moves it; empty for what stands still.</summary>
    public string Animator { get; init; } = "";

    public ModelFacing Facing { get; init; } = ModelFacing.Forward;

    /// <summary>What never turns is drawn without the faces that the game's camera can't see.</summary>
    public bool NeverTurns { get; init; }

    /// <summary>Below 1: the light version for crowds.</summary>
    public float Detail { get; init; } = 1;
}
