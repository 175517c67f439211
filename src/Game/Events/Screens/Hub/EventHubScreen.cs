using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>The running event: its poster and timer, and a widget for each of its tracks.</summary>
public sealed class EventHubScreen : Screen, IArrangesHud
{
    [Authored] private EventHubEventDataWidget m_MainEventWidget = null!;

    /// <summary>One template for each kind of component; other kinds are not listed.</summary>
    [Authored] private EventHubComponentWidget[] m_ComponentWidgets = [];
    [Authored] private ScrollView m_ScrollBox = null!;

    private readonly List<EventHubComponentWidget> m_Widgets = [];
    private EventData? m_ActiveEvent;
    private bool m_IsLeaderChosen;

    private bool IsCollecting => m_Widgets.Exists(static widget => widget.IsCollecting);

    /// <summary>Null until the hub is first opened in this mode.</summary>
    public static EventHubScreen? Get() => ScreenManager.Get().GetScreen<EventHubScreen>(ScreenType.EventHub);

    /// <summary>Opens and fills the hub, unless it is open already or no event is running.</summary>
    public static void Show()
    {
        if (Get()?.IsOpen() != true && EventManager.GetActiveEvent() != null)
            ScreenManager.Get().OpenScreen<EventHubScreen>(ScreenType.EventHub)?.Setup();
    }

    public void Setup()
    {
        if (EventManager.GetActiveEvent() is not { } running)
        {
            Fail($"Somehow opened the EventHub without an active event! Closing now.\n{EventDataDB.Instance.GetDebugString()}");
            return;
        }

        List<EventComponent> components = EventComponentSorting.GetSortedDisplayableEventComponents(running.ID);
        if (components.Count == 0)
        {
            Fail("No Event Components found!");
            return;
        }

        m_ActiveEvent = running;
        m_MainEventWidget.Setup(running);
        m_Widgets.DestroyRows();
        components.ForEach(AddWidget);
        m_IsLeaderChosen = false;
        LeadWithFirst();
        m_ScrollBox.Position = new Vector2(0, 1);

        // Ranks move all the time, and the server counts a few things that the client doesn't.
        EventProgressionManager.Instance!.GetEventProgress(null);
        EventLeaderboardManager.Instance!.GetFirstPages(running.InstanceID, RefreshWidgets);
    }

    public void UpdateScrollAreaSorting()
    {
        m_Widgets.Sort(static (a, b) => EventComponentSorting.CompareForEventHubMenu(a.Component, b.Component));
        foreach ((int index, EventHubComponentWidget widget) in m_Widgets.Index())
            widget.Transform.SiblingIndex = index;
    }

    /// <summary>Lets the track on which the player clicked show everything, and the others a line.</summary>
    public void ChooseLeader(EventHubComponentWidget leader)
    {
        m_IsLeaderChosen = true;
        Lead(leader);
    }

    public Surroundings Arrange(Surroundings below) => Surroundings.Page(ResourceCanvas.Layout.EventWithoutHardCurrency);

    public override bool CanClose() => !IsCollecting && !CargoManager.IsCargoSequenceActive;

    /// <summary>Ends the placement of a building: a crate won here would wait for it, and the page for the crate.</summary>
    protected override void OnOpen() => PlayerBaseMoveManager.Instance?.ClearBuildingSelection();

    /// <summary>After its post-phase the row describes the event's next run. A screen above the hub still needs the bars as they are.</summary>
    protected override void PostLoadUpdate()
    {
        bool isOver = m_ActiveEvent?.IsActiveOrInPreOrPostPhase(ServerTime.UtcNow) == false;
        if (isOver && IsOpen() && CanClose() && ScreenManager.Get().GetTopScreen() == this)
            Close();
    }

    private void AddWidget(EventComponent component)
    {
        if (Array.Find(m_ComponentWidgets, template => template.CanShow(component)) is not { } template)
            return;
        EventHubComponentWidget widget = m_ScrollBox.AddRow(template);
        widget.Object.Name = component.ID;
        widget.Object.Active = true;
        widget.Show(component);
        m_Widgets.Add(widget);
    }

    private void Lead(EventHubComponentWidget leader) => m_Widgets.ForEach(widget => widget.Lead(widget == leader));

    private void LeadWithFirst()
    {
        if (!m_IsLeaderChosen && m_Widgets.Count > 0)
            Lead(m_Widgets[0]);
    }

    /// <summary>A late response may find the hub closed, and its pictures unloaded.</summary>
    private void RefreshWidgets()
    {
        if (!this.Exists() || !IsOpen() || IsCollecting)
            return;
        foreach (EventHubComponentWidget widget in m_Widgets)
            widget.Show(widget.Component);
        UpdateScrollAreaSorting();
        LeadWithFirst();
    }

    private void Fail(string problem)
    {
        Log.Error(problem);
        Close(skipAnimation: true);
    }
}
