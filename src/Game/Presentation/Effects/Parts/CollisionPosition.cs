namespace Ironvale.Game;

/// <summary>Puts part of an effect on the ground or the water below it.</summary>
public sealed class CollisionPosition : FXInterface, IFXUpdate
{
    private const int SAMPLES = 8;

    /// <summary>Metres above the surface.</summary>
    public float m_Bias;

    /// <summary>Metres within which any land lifts it out of the water.</summary>
    public float m_Reach;

    /// <summary>Stays on the surface while the effect moves.</summary>
    public bool m_Follows;

    /// <summary>Its place in its parent, below which it stays. Dropped from where it was last, it would drift away as the parent turns.</summary>
    private Vector3? m_Place;

    public void OnUpdate()
    {
        if (m_Follows)
            Follow();
    }

    protected override void OnPlay(EngineObject? owner)
    {
        if (m_Follows)
            Follow();
        else
            Drop();
    }

    private void Follow()
    {
        Transform.LocalPosition = m_Place ??= Transform.LocalPosition;
        Drop();
    }

    private void Drop()
    {
        Transform.Position = Transform.Position with { Y = (IsOnWater() ? HeightManager.WATER_HEIGHT : 0) + m_Bias };
    }

    private bool IsOnWater()
    {
        Vector2 place = Util.Vector3To2(Transform.Position);
        bool isOnWater = Shore.IsPointOnWater2(place);
        for (int i = 0; i < SAMPLES && m_Reach > 0 && isOnWater; i++)
        {
            (float sine, float cosine) = MathF.SinCos(i * MathF.Tau / SAMPLES);
            isOnWater = Shore.IsPointOnWater2(place + new Vector2(cosine, sine) * m_Reach);
        }

        return isOnWater;
    }
}
