namespace Ironvale.Game;

/// <summary>Rotates an object at constant speed.</summary>
public sealed class SimpleRotateBehaviour : Behaviour
{
    /// <summary>Degrees per second.</summary>
    public float mSpeed = 90;

    /// <summary>In local space.</summary>
    public Vector3 mAxis = Vector3.UnitY;

    protected override void EachFrame() => Transform.Rotation *= Maths.AngleAxis(mSpeed * Time.Step, mAxis);
}
