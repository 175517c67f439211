namespace Ironvale.Game.SM;

/// <summary>Lights the model with its own muzzle flash.</summary>
public sealed class VertFlashTrack : Track
{
    public FlashColor m_FlashColor;

    protected override bool HasEndEvent() => false;

    protected override void OnStart() => ShaderAnimationBehaviour.FlashEffect(m_Root!.Object, m_FlashColor);
}
