namespace Ironvale.Game;

/// <summary>Animates material properties.</summary>
public abstract class UIMaterialAnimation : UICustomAnimation
{
    /// <summary>The property names, one per curve.</summary>
    [Authored] public string[] PropertyName { get; set; } = [];

    [Authored] public Curve[] ValueCurves { get; set; } = [];

    [Authored] public Material? Material { get; set; }
}
