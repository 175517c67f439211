/*
 * Passes achievement calls on to a platform controller that it creates on demand: unlocks,
 * increments and the list all go through GetController, which runs Init first. The state of the
 * social links decides whether Init counts as finished, not whether a call is forwarded.
 * WhenCreated also hooks up the local notice and list when the host's service is
 * LocalAchievements.
 */
namespace Ironvale.Game.Platform;

/// <summary>Forwards achievements to the player's platform.</summary>
public sealed class AchievementManager : Singleton<AchievementManager>
{
    private bool m_Inited;
    private BaseAchievementController? m_Controller;

    /// <summary>Reports are forwarded even before the player's accounts are linked.</summary>
    public void Init()
    {
        if (m_Inited)
            return;
        // Until the link manager is ready, m_Inited stays false, so the next call comes through
        // here again and makes a new controller.
        m_Controller = new AndroidAchievementController();
        m_Inited = SocialLinkManager.Instance?.IsInitialized == true;
        if (!m_Inited)
            Log.Info("[AchievementManager] Social link manager not initialized.");
    }

    public bool Inited()
    {
        Init();
        return m_Inited;
    }

    public void UnlockAchievement(string id) => GetController().UnlockAchievement(id);

    public void IncrementAchievement(string id, int steps) => GetController().AddToIncrementalAchievement(id, steps);

    public void ShowAchievementUI() => GetController().ShowUI();

    protected override void WhenCreated()
    {
        if (Host.Services.Achievements is not LocalAchievements local)
            return;
        local.ShowNotice = LocalAchievementList.ShowNotice;
        local.ShowUnlocked = LocalAchievementList.Show;
    }

    private BaseAchievementController GetController()
    {
        Init();
        // Init sets the controller before it checks the links, so this isn't null even when Init
        // has not finished.
        return m_Controller!;
    }
}
