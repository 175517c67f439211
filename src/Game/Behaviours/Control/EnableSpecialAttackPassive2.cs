namespace Ironvale.Game;

/// <summary>Allows a special attack until its ammunition is spent and shows what is left on the unit's skill bar.</summary>
public sealed class EnableSpecialAttackPassive2 : Passive2
{
    /// <summary>The shared asset; the unit's own copy of it is switched.</summary>
    [Authored] private SpecialAttackAction2? m_SpecialAttack;

    /// <summary>Plays at the locator while the attack is loaded.</summary>
    [Authored] private Template? m_FXPrefab;
    [Authored, Joint] private string m_LocatorName = "";

    private SpecialAttackAction2? m_OwnAttack;
    private FXInstance? m_SpawnedObject;

    public override bool IsPassiveDone() => m_OwnAttack is not { IsAllowed: true } || !m_OwnAttack.HasAmmo();

    protected override void OnBegin()
    {
        m_OwnAttack = m_Unit.GetProcessor().GetProcessFromSource<SpecialAttackAction2>(m_SpecialAttack);
        m_OwnAttack?.SetAllowed(true);
        if (Util.FindInTransformChildren(m_Transform, m_LocatorName) is { } locator)
            m_SpawnedObject = FXManager.Spawn(m_FXPrefab, locator, child: true, autoLifetime: false);
    }

    protected override void OnUpdate() => m_Unit.GetUI()?.SetSkillPercentage(m_OwnAttack?.PercentAmmoRemaining() ?? 0);

    protected override void OnEnd()
    {
        m_Unit.GetUI()?.SetSkillPercentage(0);
        m_OwnAttack?.SetAllowed(false);
        m_SpawnedObject?.Stop(kill: false);
        m_SpawnedObject = null;
    }
}
