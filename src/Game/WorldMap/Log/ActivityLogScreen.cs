using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>Lists the player's battles, the attacks on their base and the current invasions beside the world map, newest first.</summary>
public sealed partial class ActivityLogScreen : Screen, IArrangesHud
{
    /// <summary>The title and the margins around the rows, and the panel's distance from the upper and lower edge of the window.</summary>
    private const float HEADER = 104, MARGINS = 20;

    /// <summary>Without entries, the panel has only a text.</summary>
    private const float LEAST_ROWS = 90;

    private readonly List<ActivityLogItem> m_Items = [];

    [Authored] private ActivityLogItem m_SourceItem = null!;
    [Authored] private RectTransform m_Panel = null!;
    [Authored] private Column m_Rows = null!;
    [Authored] private SceneObject m_EmptyText = null!;

    /// <summary>Where the centre of the map appears while the log is open.</summary>
    [Authored] private RectTransform m_PanTarget = null!;

    private int m_LastLogID;

    public static ActivityLogScreen? Get() => ScreenManager.Get().GetScreen<ActivityLogScreen>(ScreenType.ActivityLog);

    public RectTransform GetPanTarget() => m_PanTarget;

    public void Init(InvasionLoadResponse response)
    {
        Messages.ActivityLogItem[] battles = response.activityLog ?? [];
        m_LastLogID = battles.Select(static item => item.GetID()).Append(m_LastLogID).Max();
        List<Data> entries =
        [
            .. battles.Select(static item => new BattleData(item)),
            .. (response.addedNodes ?? []).Concat(response.existingNodes ?? []).Select(static node => new NodeData(node)),
        ];
        entries.RemoveAll(static entry => !entry.IsValid());
        ReplayDownloader.ClearExceptfor(
            entries.OfType<BattleData>().Select(static battle => ReplayDownloader.GetReplayKey(battle.ReplayID, battle.GetAttackerID())));

        m_Items.ForEach(static row => World.DestroyNow(row.Object));
        m_Items.Clear();
        foreach (Data entry in entries.Order())
            AddRow(entry);
        m_EmptyText.Active = entries.Count == 0;
    }

    /// <summary>Moves a node's invasion to the top, as its opponent is being replaced.</summary>
    public void Skip(string nodeID)
    {
        foreach (ActivityLogItem row in m_Items.Where(row => row.GetData() is NodeData node && node.GetNodeID() == nodeID))
        {
            row.GetData().StompTimeStamp();
            row.Transform.SetFirst();
        }
    }

    public void LogSelected(int index)
    {
        if (m_Items[index].GetData() is BattleData battle)
            ScreenManager.Get().OpenScreen<ActivityLogInfoScreen>(ScreenType.ActivityLogInfo)?.Initialize(battle);
    }

    public void NodeSelected(int index)
    {
        // While another area is selected, selecting would only deselect.
        WorldMapManager.Get()!.Deselect();
        WorldMapManager.Get()!.SelectNode(m_Items[index].GetData().GetNodeID());
    }

    /// <summary>It covers the plate and some of the buttons on the left, and in a narrow window half of the chat.</summary>
    public Surroundings Arrange(Surroundings below) => below with { HasLeftButtons = false, HasPlate = false };

    /// <summary>The entries count as seen at once, because a player who leaves the map from here never closes the log.</summary>
    protected override void OnOpen()
    {
        TopDownCameraManager.PanScreenOffset(m_PanTarget.ScreenRect.Center, add: false);
        PlayerPreferences.SetLastActivityLogForFaction(m_LastLogID);
    }

    protected override void OnClose()
    {
        ScreenManager.Get().CloseScreen(ScreenType.ActivityLogInfo);
        TopDownCameraManager.PanScreenOffset(m_PanTarget.ScreenRect.Center, add: true);
        NonCombatHud.Get()?.PushLogs(0);
    }

    /// <summary>The panel is as high as its rows, but never higher than the window, whose size may change.</summary>
    protected override void AfterFrame()
    {
        float wanted = HEADER + MathF.Max(m_Rows.Preferred(Axis.Vertical), LEAST_ROWS), room = ((RectTransform)m_Panel.Parent!).Size.Y - MARGINS;
        m_Panel.SizeDelta = m_Panel.SizeDelta with { Y = MathF.Min(wanted, room) };
    }

    private void AddRow(Data entry)
    {
        int index = m_Items.Count;
        ActivityLogItem row = World.Copy(m_SourceItem, m_Rows.Transform);
        row.Initialize(entry, entry is BattleData ? () => LogSelected(index) : () => NodeSelected(index));
        m_Items.Add(row);
    }
}
