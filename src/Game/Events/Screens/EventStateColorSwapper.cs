/*
 * Picks one of six authored colours by phase and faction and paints it on the graphics of its
 * object. SetState stores both values and repaints; SetColor repaints from what is stored, which
 * before the first SetState is the authored state and faction.
 */
namespace Ironvale.Game;

/// <summary>Tints graphics by the state of an event and by faction.</summary>
public sealed class EventStateColorSwapper : Behaviour
{
    [Authored] private Color m_PrePhaseColorBrask = Color.White;
    [Authored] private Color m_ActivePhaseColorBrask = Color.White;
    [Authored] private Color m_PostPhaseColorBrask = Color.White;
    [Authored] private Color m_PrePhaseColorSkarn = Color.White;
    [Authored] private Color m_ActivePhaseColorSkarn = Color.White;
    [Authored] private Color m_PostPhaseColorSkarn = Color.White;
    [Authored] private EventState m_EventState = EventState.Active;
    [Authored] private Faction m_Faction = Faction.Brask;
    [Authored] private bool m_IncludeChildren;

    public void SetState(EventState state, Faction faction)
    {
        m_EventState = state;
        m_Faction = faction;
        SetColor();
    }

    public void SetColor()
    {
        Color color = ChooseColor(m_Faction == Faction.Skarn);
        // Without m_IncludeChildren, only graphics that sit on this very object are tinted.
        foreach (Graphic graphic in m_IncludeChildren ? Object.GetAllBelow<Graphic>() : Object.Components.OfType<Graphic>())
            graphic.Color = color;
    }

    /// <summary>
    /// Any faction other than Skarn gets the Brask colours.
    /// </summary>
    private Color ChooseColor(bool isSkarn)
    {
        switch (m_EventState)
        {
            case EventState.PrePhase:
                return isSkarn ? m_PrePhaseColorSkarn : m_PrePhaseColorBrask;
            case EventState.Active:
                return isSkarn ? m_ActivePhaseColorSkarn : m_ActivePhaseColorBrask;
            case EventState.PostPhase:
                return isSkarn ? m_PostPhaseColorSkarn : m_PostPhaseColorBrask;
            default:
                // A state outside the three phases is logged and shown in white, so the graphics
                // don't keep the tint of the state before.
                Log.Warning($"Unsupported event state! {m_EventState}");
                return Color.White;
        }
    }
}
