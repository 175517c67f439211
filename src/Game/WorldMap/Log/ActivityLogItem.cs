/*
 * Shows one entry of the activity log. Initialize writes what stays fixed, such as icon and
 * colour, and the logged trophy change; Refresh then writes name, title and age, and runs again
 * with each TimeSlicedPostLoadUpdate so that they stay current. If the entry's map node holds an
 * opponent, that opponent's name and trophies replace the logged ones.
 */
using System.Globalization;
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>One row of the activity log.</summary>
public sealed class ActivityLogItem : LoadingClientBehaviour
{
    /// <summary>Indexed by <see cref="ActivityLogScreen.ActivityType"/>.</summary>
    [Authored] private DisplayData[] m_DisplayData = [];
    [Authored] private Image m_Icon = null!, m_BGImage = null!;
    [Authored] private Text m_TitleText = null!, m_NameText = null!, m_TimeText = null!, m_TrophiesText = null!;

    private ActivityLogScreen.Data m_Data = null!;
    private Action? m_OnSelected;

    /// <summary>Writes a gain with its plus sign, and anything else in red.</summary>
    public static void WriteTrophies(Text text, int change)
    {
        // The three sections are for positive, negative and zero: 12 gives +12, -5 gives -5 and 0
        // gives 0.
        LocUtil.AssignText(text, change.ToString("+0;-0;0", CultureInfo.InvariantCulture));
        text.Color = change > 0 ? Color.White : Prices.NotEnoughRed;
    }

    public ActivityLogScreen.Data GetData() => m_Data;

    public void Initialize(ActivityLogScreen.Data data, Action onSelected)
    {
        m_Data = data;
        m_OnSelected = onSelected;
        Object.Name = $"{data.GetActivityType()}";
        // The enum value is the index, so the array needs its elements in the order of
        // ActivityType.
        DisplayData display = m_DisplayData[(int)data.GetActivityType()];
        m_Icon.Sprite = PlayerWallet.Get()!.GetPlayerFaction() == Faction.Skarn ? display.m_SkarnIcon ?? display.m_BraskIcon : display.m_BraskIcon;
        m_BGImage.Color = display.m_Color;
        WriteTrophies(m_TrophiesText, data.GetDeltaTrophies());
        m_TrophiesText.Transform.Parent!.Object.Active = data.GetDeltaTrophies() != 0;
        // Comes last, because ShowStake may overwrite the trophies and show their parent again.
        Refresh();
    }

    public void OnClick() => m_OnSelected?.Invoke();

    protected override void TimeSlicedPostLoadUpdate() => Refresh();

    private void Refresh()
    {
        // An invader may have been replaced since the log was built.
        var invader = (m_Data is ActivityLogScreen.NodeData ? WorldMapManager.Get()?.GetNode(m_Data.GetNodeID())?.Item : null) as WorldMapBattleNode;
        if (invader != null)
            ShowStake(invader.GetTrophiesOnWin());
        LocUtil.AssignText(m_NameText, invader?.GetName() ?? m_Data.GetName());
        LocUtil.AssignText(m_TitleText, m_Data.GetTitle());
        float age = m_Data.GetElapsedTime();
        // An age of 59 seconds still reads as now; 60 shows as a duration.
        LocUtil.AssignText(m_TimeText, age < ServerTime.SECONDS_PER_MINUTE ? LocUtil.Localize("Text_Log_Now") : UI.Util.SecondsToDayHrMin(age));
    }

    /// <summary>What can still be won, without a sign, as on the map.</summary>
    private void ShowStake(int trophies)
    {
        // With nothing to win, the parent is hidden, even if the log recorded a change.
        m_TrophiesText.Transform.Parent!.Object.Active = trophies > 0;
        LocUtil.AssignText(m_TrophiesText, $"{trophies}");
        m_TrophiesText.Color = Color.White;
    }

    public sealed class DisplayData
    {
        public Sprite? m_BraskIcon;

        /// <summary>Null if both factions share the icon.</summary>
        public Sprite? m_SkarnIcon;
        public Color m_Color = Color.White;
    }
}
