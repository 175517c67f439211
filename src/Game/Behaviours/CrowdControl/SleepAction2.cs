namespace Ironvale.Game;

/// <summary>A stun from which any hit wakes the unit, except those of the card that caused it, which may go on attacking.</summary>
public sealed class SleepAction2 : StunAction2, IHitReciever
{
    public void TuneSleepDurationSec(float seconds) => m_Duration = seconds;

    /// <summary>The blow that brings another stun also wakes the unit.</summary>
    public override bool YieldsTo(Action2 rival) => rival is StunAction2;

    public void OnHit(Hit hit)
    {
        if (hit.giver?.GetData().m_ID != GetTunableHandle().TunableID)
            EndTimer();
    }
}
