namespace Ironvale.Game;

/// <summary>Keeps a unit untargetable for a stealth behaviour, except while it is revealed.</summary>
/// <param name="onStealth">Called whenever the unit disappears.</param>
/// <param name="onReveal">Called whenever it reappears.</param>
internal sealed class Concealment(StealthManager.IClient client, Action onStealth, Action onReveal)
{
    private float m_Timer = -1;
    private float m_RevealTimer = -1;

    public bool IsRevealed => m_RevealTimer > 0;

    /// <summary>A duration of 0 never runs out.</summary>
    public bool HasRunOut(float duration) => duration > Util.EPSILON && m_Timer < 0;

    public void Begin(float duration)
    {
        Restart(duration);
        Hide();
        StealthManager.Register(client);
    }

    public void Restart(float duration) => m_Timer = duration;

    public void Update()
    {
        m_Timer -= Time.Step;
        if (!IsRevealed)
            return;
        m_RevealTimer -= Time.Step;
        if (!IsRevealed)
            Hide();
    }

    /// <summary>Extends a running reveal, but never shortens it.</summary>
    public void Reveal(float duration)
    {
        // Without time left to count down, nothing would hide the unit again.
        if (duration <= 0)
            return;
        if (!IsRevealed)
            Show();
        m_RevealTimer = Math.Max(duration, m_RevealTimer);
    }

    public void End()
    {
        if (!IsRevealed)
            Show();
        m_Timer = m_RevealTimer = -1;
        StealthManager.Remove(client);
    }

    private void Hide()
    {
        client.GetUnit().GetTargetable().SetTargetable(false);
        onStealth();
    }

    private void Show()
    {
        client.GetUnit().GetTargetable().SetTargetable(true);
        onReveal();
    }
}
