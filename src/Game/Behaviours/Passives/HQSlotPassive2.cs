namespace Ironvale.Game;

/// <summary>Mounts an untargetable gun on a building. The gun shares the building's stuns, slows and taunts, and falls with it.</summary>
public sealed class HQSlotPassive2 : Passive2, IUnitDependency, IPreHitReciever
{
    [Authored] private UnitID m_UnitID = new();
    [Authored, Joint] private string m_SpawnLocator = "";

    /// <summary>Runs on the gun until the building is first hit.</summary>
    [Authored] private TunableActionReference m_PushAction = new();

    private Unit? m_Spawned;

    public PreHitPriority HitPriority => PreHitPriority.HQSlot;

    public void TuneSpawnUnitID(string card) => m_UnitID.SetName(card);

    public Unit? GetSpawnedUnit() => m_Spawned.Exists() ? m_Spawned : null;

    public int[] GetDependencies() => [m_UnitID.GetID()];

    public override bool IsPassiveDone() => false;

    public void OnPreHit(Hit hit)
    {
        if (m_PushAction.Instance != null)
            GetSpawnedUnit()?.GetCurrentAction()?.EndAction();
    }

    protected override void OnInitialize() => m_PushAction.Instantiate(GetTunableHandle());

    protected override void OnBegin()
    {
        if (Util.FindInTransformChildren(m_Transform, m_SpawnLocator) is not { } slot)
            return;
        m_Spawned = UnitManager.Get()!.SpawnSingle(slot.Position, slot.Rotation, m_UnitID.GetID(), RankupData.NO_RANK, m_Unit.GetTeam());
        if (m_Spawned == null)
            return;

        // Registering may have put it on the ground.
        m_Spawned.Transform.Position = slot.Position;
        m_Spawned.Transform.Rotation = slot.Rotation;
        m_Spawned.GetTargetable().SetTargetable(false);
        m_Spawned.GetAction<HQAttackAction2>()?.SetUp(m_Unit);
        m_Spawned.PushAction(m_PushAction.Instance);
        m_Unit.Get<BuildingDamageEffects>()?.Carry(m_Spawned);
    }

    /// <summary>No hit and no spell reaches the gun itself, so it is stunned, slowed and taunted for as long as the building.</summary>
    protected override void OnUpdate()
    {
        if (GetSpawnedUnit() is not { } gun)
            return;
        var ownStun = gun.GetCurrentAction() as StunAction2;
        if (m_Unit.GetCurrentAction() is not StunAction2 stun)
            ownStun?.EndTimer();
        else if (ownStun == null)
            gun.PushAction(stun);

        foreach (Passive2 passive in m_Unit.GetProcessor().GetPassives())
        {
            if (passive is ScaleSpeedPassive2 or TauntedPassive2)
                Share(passive, gun);
        }
    }

    protected override void OnEnd()
    {
        if (GetSpawnedUnit() is { } gun)
            HitManager.ApplyHit(new Hit(null, gun, new AttackInfo(AttackInfo.FATAL)));
    }

    private static void Share(Passive2 passive, Unit gun)
    {
        var own = gun.GetProcessor().FindProcess<Passive2>(passive);
        if (!passive.IsActive)
            own?.EndPassive();
        else if (own?.IsActive != true)
            gun.PushPassive(passive);
    }
}
