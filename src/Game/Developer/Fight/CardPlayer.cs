using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Plays the attacker's cards on the HUD, one at a time and about as fast as a person. The camera follows the squads.</summary>
public abstract class CardPlayer : Behaviour
{
    /// <summary>Seconds between two cards.</summary>
    private const float PACE = 0.8f;

    private float m_Pause;

    protected internal static bool CanPlay(APBasePanel? card) => card is { IsRunning: true } && card.CanDo() && !card.InProgress();

    /// <returns>False without a point.</returns>
    protected internal static bool Play(APBasePanel card, Vector3? point)
    {
        if (point == null)
            return false;
        card.SetSelected(true);
        // An instant spell is cast by selecting it.
        if (card.IsSelected())
            card.UseAt(point.Value);
        return true;
    }

    protected internal static IEnumerable<APBasePanel> GetHeroSpells(UnitHUD hud)
    {
        int index = 0;
        while (hud.GetCard(index, isSpell: true, isLeaderSpell: true) is { } card)
        {
            yield return card;
            index++;
        }
    }

    /// <summary>The cards of the hero's spells, and then all others, that can be played now.</summary>
    protected static IEnumerable<APBasePanel> GetPlayableCards(UnitHUD hud)
    {
        foreach (APBasePanel card in GetHeroSpells(hud))
        {
            if (CanPlay(card))
                yield return card;
        }

        foreach (APBasePanel? card in hud.GetPanels())
        {
            if (CanPlay(card))
                yield return card!;
        }
    }

    protected abstract bool PlayOneCard(UnitHUD hud);

    protected virtual bool WantsToRetreat() => false;

    protected override void WhenCreated()
    {
        if (!Host.Options.Headless)
            Object.Add<AttackCamera>();
    }

    protected override void EachFrame()
    {
        m_Pause -= Time.Step;
        if (m_Pause > 0 || TutorialPrompts.IsInTheWay
            || ScreenManager.Get().GetScreen<UnitHUD>(ScreenType.UnitHUD) is not { IsDoneLoading: true } hud || !hud.IsOpen())
            return;
        BattleTimer.Get()!.EndPreBattle();
        if (WantsToRetreat())
            VictoryConditions.Get()!.Retreat();
        else if (PlayOneCard(hud))
            m_Pause = PACE;
    }
}
