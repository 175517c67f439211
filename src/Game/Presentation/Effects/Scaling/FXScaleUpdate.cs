namespace Ironvale.Game;

/// <summary>Repeats the scaling every frame, so that a beam follows a moving target.</summary>
public sealed class FXScaleUpdate : FXScaleBehaviour, IFXUpdate
{
    private EngineObject? m_Owner;

    public void OnUpdate() => base.OnPlay(m_Owner);

    protected override void OnPlay(EngineObject? owner)
    {
        m_Owner = owner;
        OnUpdate();
    }
}
