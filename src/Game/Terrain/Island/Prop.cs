namespace Ironvale.Game.Island;

/// <summary>A decoration on an island that plants keep away from.</summary>
public sealed class Prop : Behaviour
{
    /// <summary>Radius kept free of plants, in metres.</summary>
    [Authored] private float m_Clearing = 1.5f;

    protected override void WhenCreated() =>
        Object.GetAbove<HomeIsland>()?.AddClearing(new Spot(new Vector2(Transform.Position.X, Transform.Position.Z), m_Clearing));
}
