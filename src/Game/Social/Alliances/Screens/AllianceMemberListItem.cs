/*
 * Fills one row of a member list and decides where a click on it leads. Populate has to come
 * first, as it stores the member, the faction and the popup that clicks rely on; the list sets the
 * place separately. With a popup, the row passes itself on, and the popup reads Member and Faction
 * back from it. Without one, the context menu opens next to the last login.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game;

/// <summary>One member of an alliance; a click offers their profile and, in the player's own alliance, what an officer can do.</summary>
public sealed class AllianceMemberListItem : Behaviour
{
    [Authored] private Text m_PlayerName = null!;
    [Authored] private Text m_Level = null!;
    [Authored] private Text m_Title = null!;
    [Authored] private Text m_LeaderBoardRanking = null!;
    [Authored] private Text m_LastLogin = null!;
    [Authored] private Text m_Trophies = null!;
    [Authored] private SceneObject m_FlagGold = null!;
    [Authored] private SceneObject m_FlagSilver = null!;
    [Authored] private SceneObject m_FlagBronze = null!;
    private AllianceMemberPopup? m_PopUp;

    public AllianceMemberInfo Member { get; private set; } = new();

    /// <summary>As the server numbers it.</summary>
    public int Faction { get; private set; }

    /// <param name="popUp">Null for the members of another alliance.</param>
    public void Populate(AllianceMemberInfo member, int faction, AllianceMemberPopup? popUp)
    {
        Member = member;
        Faction = faction;
        m_PopUp = popUp;
        m_PlayerName.Value = member.username;
        // At least two digits: level 7 shows as 07.
        m_Level.Value = $"{member.level:00}";
        m_Title.Value = AllianceTexts.GetTitle((PlayerWallet.Rank)member.rank);
        m_Trophies.Value = Core.Util.FormatNumber(member.numTrophies);
        m_LastLogin.Value = UI.Util.AgeToString(member.elapsedTimeSinceLogin);
    }

    /// <param name="place">Counted from 0.</param>
    public void SetPvpRanking(int place)
    {
        // All three flags are set on each call, so a former place leaves none behind. Place 0
        // shows gold and the number 1; place 3 shows no flag and the number 4.
        m_FlagGold.Active = place == 0;
        m_FlagSilver.Active = place == 1;
        m_FlagBronze.Active = place == 2;
        m_LeaderBoardRanking.Value = $"{place + 1}";
    }

    public void OnSelected()
    {
        if (m_PopUp != null)
            m_PopUp.ReceiveInfo(Member.userid, this);
        else
            ClickContext(m_LastLogin.Rect);
    }

    public void ClickContext(RectTransform anchor) =>
        PlayerContextMenuCanvas.Get()?.ContextMenu.OpenMenu(Member.userid, Faction, Member.username, anchor, left: true);
}
