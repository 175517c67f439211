/*
 * Fills one row of a search list from an alliance record and keeps that record for the clicks. The
 * clicks go to AllianceUIManager, which opens the details or sends the join. The trophy tooltip is
 * static because the details panel shows it too, at its own button.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>An alliance in a search list; a click shows its details.</summary>
public sealed class AllianceListItem : Behaviour
{
    [Authored] private Text m_AllianceName = null!;
    [Authored] private Text m_Description = null!;
    [Authored] private Image m_Banner = null!;
    [Authored] private Image m_Background = null!;
    [Authored] private Image m_FactionIcon = null!;
    [Authored] private Text m_Visibility = null!;
    [Authored] private Text m_OpenText = null!;
    [Authored] private Color m_OpenTextTurquoise = Color.White;
    [Authored] private Text m_MemberCount = null!;
    [Authored] private Text m_TrophyCount = null!;
    private AllianceSearchInfo2 m_Alliance = new();

    /// <summary>
    /// The object's id is part of the tooltip id, so tooltips at different rows are told apart.
    /// </summary>
    public static void ShowTrophyTooltip(RectTransform at, int minTrophies) => Tips.Show(
        $"ALLIANCE_PVPTIER_{at.Object.Id}", at, LocUtil.Localize("Text_COMMON_Alliance"),
        LocUtil.Localize("Text_Alliance_ToolTip_PvpTierLow", Core.Util.FormatNumber(minTrophies)));

    public void Populate(AllianceSearchInfo2 alliance)
    {
        m_Alliance = alliance;
        m_AllianceName.Value = alliance.name;
        m_Description.Value = alliance.description;
        AllianceTexts.ShowBanner(m_Banner, alliance.banner);
        Faction faction = AllianceTexts.ToFaction(alliance.faction);
        // The sprite name is built from the enum name, as in Icon_CrestBrask, so renaming a
        // Faction member also changes which sprite is looked up.
        m_FactionIcon.Sprite = Sprites.Find($"Icon_Crest{faction}");
        // A faction other than Brask, None included, gets the Skarn colour.
        m_Background.Color = BraskColorManager.Get()!.GetColor(
            faction == Faction.Brask ? BraskColorManager.BraskColors.AllianceBrask : BraskColorManager.BraskColors.AllianceSkarn);
        m_Visibility.Value = AllianceTexts.GetVisibility(isPrivate: alliance.visibility != 0);
        // The same limit as in ValidateJoinOrRequest, so a row marked full is also refused in the
        // details: 50 of 50 is full, 49 of 50 is open.
        bool hasRoom = alliance.num_members < AllianceUIManager.GetMemberCap();
        m_OpenText.Value = LocUtil.Localize(hasRoom ? "text_Alliance_List_Open" : "text_Alliance_List_Full");
        m_OpenText.Color = hasRoom ? m_OpenTextTurquoise : Control.DisabledTextColor;
        m_MemberCount.Value = UI.Util.ShareToString(alliance.num_members, AllianceUIManager.GetMemberCap());
        m_TrophyCount.Value = Core.Util.FormatNumber(alliance.pvpTier);
    }

    public void OnItemSelected() => AllianceUIManager.Get()?.ShowOtherAllianceDetails(m_Alliance);

    /// <summary>
    /// The hub drops this click while a request to found or join an alliance is pending, and a
    /// refusal comes back through HandleJoinRefused.
    /// </summary>
    public void OnJoinClicked() => AllianceUIManager.Get()?.JoinAlliance(m_Alliance.id);

    public void OnTrophiesTapped() => ShowTrophyTooltip(m_TrophyCount.Rect, m_Alliance.pvpTier);
}
