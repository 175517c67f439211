namespace Ironvale.ContentBuild.Models.Cast;

/// <summary>
/// How somebody is built who poses for a picture. The arms reach to where the hands should be, as a clip could only turn them stiffly around the
/// shoulders, so whatever the hands hold lies in the fists.
/// </summary>
/// <param name="Right">The right hand, from the shoulder: outwards, up and forwards; null for its usual place.</param>
/// <param name="Left">The same for the left hand.</param>
internal sealed record Posture(Vector3? Right = null, Vector3? Left = null)
{
    [ThreadStatic]
    private static Posture? s_Current;

    /// <summary>That of all figures that are built at the moment.</summary>
    public static Posture? Current => s_Current;

    /// <summary>Whether what needs two hands has both on it. Else the right one holds it upright, and the left one is free.</summary>
    public bool HoldsTogether { get; init; }

    /// <summary>Pitch, yaw and roll of what the left hand holds, in degrees; null for its usual grip.</summary>
    public Vector3? LeftGrip { get; init; }

    /// <summary>Whether the fight has left traces in the face.</summary>
    public bool IsWorn { get; init; }

    /// <summary>Whether they smile quietly.</summary>
    public bool IsContent { get; init; }

    /// <summary>What those do with their bath towel who got wet.</summary>
    public TowelUse Towel { get; init; }

    /// <summary>Whose towels they are.</summary>
    public bool IsSkarn { get; private init; }

    public Vector3 TowelColour => IsSkarn ? Palette.Crimson * 1.25f : Palette.LightTeal;

    public ModelRecipe Apply(ModelRecipe recipe) => recipe with
    {
        Build = m =>
        {
            s_Current = this with { IsSkarn = recipe.IsSkarn };
            try
            {
                recipe.Build(m);
                if (Towel == TowelUse.Neck)
                    new DrapedTowel(m, s_Current.TowelColour).Lay();
            }
            finally
            {
                s_Current = null;
            }
        },
    };
}
