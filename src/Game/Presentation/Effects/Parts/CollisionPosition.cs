namespace Ironvale.Game;

/// <summary>Puts part of an effect on the ground or the water below it.</summary>
public sealed class CollisionPosition : FXInterface, IFXUpdate
{
    /// <summary>Metres above the surface.</summary>
    public float m_Bias;

    /// <summary>Stays on the surface while the effect moves.</summary>
    public bool m_Follows;

    public void OnUpdate()
    {
        if (m_Follows)
            Drop();
    }

    protected override void OnPlay(EngineObject? owner) => Drop();

    private void Drop()
    {
        float surface = Shore.GetElement(Transform.Position) == MovementElement.Sea ? HeightManager.WATER_HEIGHT : 0;
        Transform.Position = Transform.Position with { Y = surface + m_Bias };
    }
}
