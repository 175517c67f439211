namespace Ironvale.Game;

/// <summary>Turns an object evenly.</summary>
public sealed class SimpleRotateBehaviour : Behaviour
{
    /// <summary>Degrees a second.</summary>
    public float mSpeed = 90;

    /// <summary>Of the object itself.</summary>
    public Vector3 mAxis = Vector3.UnitY;

    protected override void EachFrame() => Transform.Rotation *= Maths.AngleAxis(mSpeed * Time.Step, mAxis);
}
