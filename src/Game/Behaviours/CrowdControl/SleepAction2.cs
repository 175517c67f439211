namespace Ironvale.Game;

/// <summary>A stun from which any hit wakes the unit.</summary>
public sealed class SleepAction2 : StunAction2, IHitReciever
{
    public void TuneSleepDurationSec(float seconds) => m_Duration = seconds;

    public void OnHit(Hit hit) => EndTimer();
}
