namespace Ironvale.Game;

/// <summary>Multiplies its object's authored scale by the size of the effect's owner.</summary>
public class FXScaleBehaviour : FXScaleBase
{
    private Vector3 m_LocalScale = Vector3.One;

    /// <summary>Resizes a freshly spawned effect; the next reuse starts from the authored scale again.</summary>
    public static void ForceScale(Transform effect, float factor)
    {
        if (effect.Object.GetBelow<FXScaleBehaviour>(inactive: true) is { } scaled)
            scaled.Transform.LocalScale *= factor;
    }

    public override void OnInitialize() => m_LocalScale = Transform.LocalScale;

    public override void OnReset() => Transform.LocalScale = m_LocalScale;

    protected override void ApplyScale(Vector3 scale)
    {
        if (!Util.VectorEquals(scale, Vector3.One))
            Transform.LocalScale = m_LocalScale * scale;
    }
}
