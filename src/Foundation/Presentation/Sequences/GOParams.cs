namespace Ironvale.Game;

/// <summary>Gives conditions and tracks a scene object to act on.</summary>
public class GOParams(SceneObject? target) : ActParams
{
    public SceneObject? Target => target;

    public override string ToString() => $"GOParams({target?.Name})";
}
