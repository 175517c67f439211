namespace Ironvale.Game.Island;

/// <summary>Something that stands on an island beside its buildings. Plants keep away from it.</summary>
public sealed class Prop : Behaviour
{
    /// <summary>Metres.</summary>
    [Authored] private float m_Clearing = 1.5f;

    protected override void WhenCreated() =>
        Object.GetAbove<HomeIsland>()?.AddClearing(new Spot(new Vector2(Transform.Position.X, Transform.Position.Z), m_Clearing));
}
