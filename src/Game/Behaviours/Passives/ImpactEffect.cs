namespace Ironvale.Game;

/// <summary>An effect on a unit that faces the attacker; at most one plays at a time.</summary>
internal sealed class ImpactEffect
{
    private FXInstance? m_Instance;

    public void Show(Template? prefab, Unit taker, Hit hit)
    {
        if (!prefab.Exists() || m_Instance?.IsActive() == true)
            return;
        Quaternion rotation = hit.giver is { } giver
            ? Util.XZLookRotation(giver.GetRootPosition() - taker.GetRootPosition())
            : taker.GetRootRotation();
        m_Instance = FXManager.Spawn(prefab, taker.GetDrawnCenter(), rotation, taker.GetRootTransform(), autoLifetime: true, taker);
    }
}
