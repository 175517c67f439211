namespace Ironvale.Game;

/// <summary>Puts part of an effect on the ground or the water below it.</summary>
public sealed class CollisionPosition : FXInterface
{
    /// <summary>Metres above the surface.</summary>
    public float m_Bias;

    protected override void OnPlay(EngineObject? owner)
    {
        float surface = Shore.GetElement(Transform.Position) == MovementElement.Sea ? HeightManager.WATER_HEIGHT : 0;
        Transform.Position = Transform.Position with { Y = surface + m_Bias };
    }
}
