namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>What makes a face somebody's own. Sizes are factors of the average.</summary>
internal sealed record Looks
{
    /// <summary>Width, height and depth of the head, with all it wears.</summary>
    public Vector3 Head { get; init; } = Vector3.One;

    /// <summary>Width and height.</summary>
    public Vector2 Eyes { get; init; } = Vector2.One;

    /// <summary>The distance between the eyes.</summary>
    public float Gap { get; init; } = 1;

    /// <summary>How far the upper lids hang over the eyes: 0 is not at all, 1 to their middle.</summary>
    public float Lids { get; init; }

    /// <summary>Whether the white shows around the pupils, as on those who stare.</summary>
    public bool Stares { get; init; }

    public bool HasLashes { get; init; }

    /// <summary>Length and thickness.</summary>
    public Vector2 Brows { get; init; } = Vector2.One;

    /// <summary>By how many metres the brows are lower, as those of people with deep hats.</summary>
    public float LowBrows { get; init; }

    /// <summary>Width, height and length.</summary>
    public Vector3 Nose { get; init; } = Vector3.One;

    public float Ears { get; init; } = 1;

    /// <summary>The width of the mouth.</summary>
    public float Mouth { get; init; } = 1;

    /// <summary>Whether a smile shows the teeth.</summary>
    public bool Grins { get; init; }

    /// <summary>The width and depth of the chin; 0 for a round face.</summary>
    public Vector2 Chin { get; init; }

    /// <summary>A short beard along the jaw, which leaves the mouth free.</summary>
    public Vector3? Beard { get; init; }

    /// <summary>Whether a moustache hides the closed mouth, of which only specks would be seen in battles.</summary>
    public bool HasMoustache { get; init; }

    /// <summary>Whether the cheeks are warm.</summary>
    public bool IsRosy { get; init; }

    public bool HasFreckles { get; init; }
}
