namespace Ironvale.Game.UI;

/// <summary>
/// Answers a squad's call for help: the cards of spells that protect or heal hop as long as the squad calls, if they are ready. Without any, the flare
/// does so, by which the squad can be called back, but only once in a battle. The first time, a short text above the card says what it does.
/// </summary>
public sealed class HelpCall
{
    private float m_Pause;

    /// <summary>The text that has been shown; null before the first call.</summary>
    private string? m_Hint;

    /// <summary>Call it every frame.</summary>
    /// <param name="hand">The cards.</param>
    /// <param name="heroSpells">The hero's cards.</param>
    /// <param name="label">Says it, unless it says something else.</param>
    public void Update(APBasePanel?[] hand, SpellHUD heroSpells, DeployLabel label)
    {
        m_Pause -= Time.RealStep;
        if (!EndangeredSquad.IsCalling && m_Hint != null)
            label.EndHint(m_Hint);
        if (!EndangeredSquad.IsCalling || m_Pause > 0 || APBasePanel.GetSelectedPanel() != null)
            return;
        m_Pause = EndangeredSquad.GLOW_SECONDS;
        BaseSpellPanel[] ready = [.. hand.OfType<BaseSpellPanel>().Concat(heroSpells.GetHeroSpells()).Where(static card => card.GetSpell() != null && card.CanDo())];
        BaseSpellPanel[] helpful = Array.FindAll(ready, static card => card.GetSpell()!.GetData().m_Role == SpellRole.Defense);
        Array.ForEach(helpful, static card => card.Hop());
        if (m_Hint != null || label.Object.Active)
            return;
        if (helpful.Length > 0)
            Explain("Text_Battle_HelpsNow", helpful[0]);
        else if (Array.Find(ready, static card => card.GetSpell() is FlareSpell) is { } flare)
            Explain("Text_Battle_CallBack", flare);

        void Explain(string hint, BaseSpellPanel card)
        {
            m_Hint = hint;
            card.Hop();
            label.KeepHint(hint, card.NoticePoint);
        }
    }
}
