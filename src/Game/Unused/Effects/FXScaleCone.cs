namespace Ironvale.Game;

/// <summary>Gives the particle system on its object exactly the size of the effect's owner.</summary>
/// <remarks>Unused: no effect carries it.</remarks>
public sealed class FXScaleCone : FXScaleBase
{
    private ParticleSystem? m_System;

    public override void OnInitialize() => m_System = Get<ParticleSystem>();

    protected override void ApplyScale(Vector3 scale)
    {
        if (m_System.Exists())
            Transform.LocalScale = scale;
    }
}
