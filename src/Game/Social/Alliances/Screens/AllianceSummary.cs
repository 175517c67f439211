/*
 * Writes the facts of an alliance into its texts and images, and keeps no copy of them. Filling
 * takes two steps because the members may arrive later than the alliance: PopulatePrimary needs
 * only the alliance itself, PopulateSecondary also the member count. Clear blanks what the first
 * step fills, and Celebrate plays effects without changing any facts.
 */
namespace Ironvale.Game;

/// <summary>The column that introduces an alliance: banner, name, description and a few facts.</summary>
public sealed class AllianceSummary : Behaviour
{
    [Authored] private Text m_TextAllianceName = null!;
    [Authored] private Text m_TextAllianceBlurb = null!;
    [Authored] private Image m_AllianceBanner = null!;
    [Authored] private Text m_FactionText = null!;
    [Authored] private SceneObject m_IconBrask = null!;
    [Authored] private SceneObject m_IconSkarn = null!;
    [Authored] private Text m_MemberCount = null!;
    [Authored] private Text m_ID = null!;
    [Authored] private Text m_Visibility = null!;

    /// <summary>Stamps the banner on the page.</summary>
    public void Celebrate()
    {
        UI.WorldUINotificationManager.Get()?.SpawnBurst(m_AllianceBanner.Rect, UI.ScreenDepth.Top);
        // Plays only if the banner has an animation handler.
        m_AllianceBanner.Get<UIBaseAnimationHandler>()?.PlayAnimation();
        AudioManager.Instance?.PlaySoundAndForget(SoundNames.UI_VICTORY_POPUP);
    }

    public void Clear()
    {
        m_TextAllianceName.Value = m_TextAllianceBlurb.Value = m_FactionText.Value = "";
        m_AllianceBanner.Enabled = m_IconBrask.Active = m_IconSkarn.Active = false;
    }

    public void PopulatePrimary(string name, Faction faction, int banner, string description)
    {
        // Clear switches the image off, so it has to be switched on again here.
        m_AllianceBanner.Enabled = true;
        m_TextAllianceName.Value = name;
        m_TextAllianceBlurb.Value = description;
        AllianceTexts.ShowBanner(m_AllianceBanner, banner);
        m_FactionText.Value = AllianceTexts.GetFaction(faction);
        // Both icons are set on each call, so at most one shows, and none for a faction that is
        // neither.
        m_IconBrask.Active = faction == Faction.Brask;
        m_IconSkarn.Active = faction == Faction.Skarn;
    }

    public void PopulateSecondary(int id, int memberCount, bool isPrivate)
    {
        m_ID.Value = $"{id}";
        m_MemberCount.Value = UI.Util.ShareToString(memberCount, AllianceUIManager.GetMemberCap());
        m_Visibility.Value = AllianceTexts.GetVisibility(isPrivate);
    }
}
