/*
 * Turns a state and its times into a countdown and a look. The overload for a component works out
 * the faction and times and passes them to the other, which can be called as often as the timer
 * should move. The text is written on each such call, while activators and swappers run only when
 * state, faction or the ending flag changes.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Shows the phase of an event or a track: its countdown, and the activators and colour swappers below this object.</summary>
public sealed class EventPhaseView : Behaviour
{
    [Authored] private Text m_TimerText = null!;

    /// <summary>The time left turns red then.</summary>
    private static readonly TimeSpan s_LastHours = TimeSpan.FromHours(6);

    /// <summary>
    /// Null until the first call, so that call always applies the look.
    /// </summary>
    private (EventState, Faction, bool)? m_Shown;

    public void Show(EventComponent component)
    {
        Faction faction = component.Faction == EventFaction.Both ? PlayerWallet.Get()!.GetPlayerFaction() : (Faction)component.Faction;
        Show(component.GetState(), component.GetTimeToStart(), component.GetTimeToEnd(), faction);
    }

    public void Show(EventState state, TimeSpan toStart, TimeSpan toEnd, Faction faction)
    {
        if (state is EventState.PrePhase or EventState.Active)
            LocUtil.AssignText(m_TimerText, UI.Util.SecondsToDayHrMin((long)(state == EventState.Active ? toEnd : toStart).TotalSeconds));
        // Strict comparison: at exactly six hours left the timer isn't red yet.
        bool isEnding = state == EventState.Active && toEnd < s_LastHours;
        if (m_Shown == (state, faction, isEnding))
            return;
        m_Shown = (state, faction, isEnding);
        foreach (EventStateActivator activator in Object.GetAllBelow<EventStateActivator>(inactive: true))
            activator.UpdateForState(state);
        foreach (EventStateColorSwapper swapper in Object.GetAllBelow<EventStateColorSwapper>(inactive: true))
            swapper.SetState(state, faction);
        // Comes after the swappers, so that none of them can paint over the red.
        if (isEnding)
            m_TimerText.Color = Prices.GetColor(BraskColorManager.BraskColors.TimerRed, Skin.Inks.Text);
    }
}
