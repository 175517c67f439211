namespace Ironvale.Game.SM;

/// <summary>Shows an effect at a joint: the flash of a shot, the smoke of a wreck.</summary>
public sealed class SpawnTrack : Track
{
    public string m_JointName = "";
    public Template? m_FXPrefab;

    /// <summary>The effect follows the joint.</summary>
    public bool m_Attached = true;

    /// <summary>The track stops the effect; otherwise it ends by itself.</summary>
    public bool m_ManageLifetime;

    /// <summary>
    /// Seconds until the effect stops: counted from the end of the track, or from its own start if the track doesn't manage it.
    /// </summary>
    public float m_DelayDestroy;

    private Transform? m_Locator;
    private FXInstance? m_Instance;
    private Unit? m_FXOwner;

    /// <summary>Stops the effect; emitted particles fade out.</summary>
    public void Destroy()
    {
        if (m_Instance == null)
            return;

        if (m_DelayDestroy > INSTANT)
            FXManager.SetDuration(m_Instance, m_DelayDestroy, killOnEnd: false);
        else
            m_Instance.Stop(kill: false);
        m_Instance = null;
    }

    protected override bool HasEndEvent() => m_ManageLifetime;

    protected override void OnInit() => m_FXOwner = m_Root!.Object.GetAbove<Unit>();

    protected override void OnStart()
    {
        if (!m_FXPrefab.Exists())
            return;

        m_Locator ??= m_Root!.FindDeep(m_JointName) ?? m_Root!;
        bool endsLater = m_DelayDestroy > INSTANT;
        m_Instance = FXManager.Spawn(m_FXPrefab, m_Locator, m_Attached, autoLifetime: !m_ManageLifetime && !endsLater, m_FXOwner);
        if (m_Instance == null)
            return;

        if (!m_ManageLifetime && endsLater)
            FXManager.SetDuration(m_Instance, m_DelayDestroy, killOnEnd: false);

        // Children of such a joint would be moved a second time.
        if (m_Attached && m_Locator.Object.GetAbove<JointConstraintBehaviour>() != null)
            AttachHack.Attach(m_Instance.GetTransform().Object, m_Locator);
    }

    protected override void OnEnd() => Destroy();

    protected override void OnInterrupted() => Destroy();
}
