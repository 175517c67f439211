/*
 * Waits for a bundle, starts the scene load and completes when that load is done, advancing on
 * each Update. Without a manager the bundle counts as ready, and StreamingBundlesManager makes the
 * Update calls.
 */
namespace Ironvale.Game;

/// <summary>Loads a scene as soon as its bundle is available. If the bundle doesn't exist, it completes without a scene.</summary>
public sealed class BundleLevelHandle(ABM? manager, string bundleName, string levelName, bool additive, bool setActive) : BaseBundleHandle(manager)
{
    private SceneLoad? m_Request;
    private bool m_IsDone;

    public override float LoadingWeight => 3;

    public override float Progress => m_Request?.Progress ?? 0;

    public override bool IsDone() => m_IsDone;

    public override void Update()
    {
        if (m_IsDone)
            return;
        // A null manager gives null here, not false, so shipped scenes go on to the load.
        if (Manager?.BundleExists(bundleName) == false)
        {
            m_IsDone = true;
            return;
        }

        if (m_Request == null && IsBundleReady())
            m_Request = Scenes.Load(levelName, additive);
        // Matches a load that hasn't begun as well as one still running.
        if (m_Request is not { Done: true })
            return;
        m_IsDone = true;
        if (setActive && m_Request.Scene != null)
            Scenes.SetActive(m_Request.Scene);
    }

    public override string ToString()
    {
        string state = m_Request == null ? "Waiting"
            : m_IsDone ? "Done"
            : Progress.ToString("0.0");
        return $"{bundleName}-LoadLevel: {state}";
    }

    private bool IsBundleReady() => Manager == null || Manager.IsAssetBundleLoaded(bundleName);
}
