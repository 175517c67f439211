namespace Ironvale.Game;

/// <summary>Changes values of a material.</summary>
public abstract class UIMaterialAnimation : UICustomAnimation
{
    /// <summary>The material's values, a curve for each.</summary>
    [Authored] public string[] PropertyName { get; set; } = [];

    [Authored] public Curve[] ValueCurves { get; set; } = [];

    [Authored] public Material? Material { get; set; }
}
