namespace Ironvale.Game;

/// <summary>Parks the defender's garrisoned flyer on its building and releases it at the first enemy in range.</summary>
public sealed class SpawnAirUnitAction2 : SpawnSingleAction2
{
    /// <summary>A flag of the flyer's animator that is true while it is parked.</summary>
    [Authored] private string m_AnimatorFlag = "";

    private Unit? m_SpawnedUnit;
    private Vector3 m_ParkedAt;
    private bool m_UnitReleased;

    public override int[] GetDependencies() => GarrisonDependencies(BattleInitData.Get().GetGarrisonAirUnit());

    /// <summary>The action never runs: this test itself releases the flyer.</summary>
    public override bool CanDoAction(Unit? target)
    {
        if (!m_UnitReleased && IsWorthSpawningFor(target))
            ReleaseFlyer();
        return false;
    }

    /// <summary>
    /// A wrecked building lets its flyer go, too. A flyer may also leave by itself, because it sees an enemy a little earlier and its building
    /// may be stunned; in playback the recording moves it.
    /// </summary>
    public override void Update()
    {
        base.Update();
        if (!m_UnitReleased && (m_Unit.GetHealth().IsDead() || HasLeft()))
            ReleaseFlyer();
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        if (!UseGarrison(BattleInitData.Get().GetGarrisonAirUnit(), "SpawnAirUnitAction2.OnInitialize() Invalid garrisoned unit"))
            return;
        m_SpawnedUnit = SpawnInside();
        m_ParkedAt = m_SpawnedUnit?.GetPosition() ?? default;
        SetParked(true);
    }

    private bool HasLeft() => m_SpawnedUnit.Exists() && Util.SqrDistanceXZ(m_SpawnedUnit.GetPosition(), m_ParkedAt) >= Util.EPSILON;

    private void ReleaseFlyer()
    {
        m_UnitReleased = true;
        SetParked(false);
        if (m_SpawnedUnit.Exists() && !HasLeft())
            SendOut(m_SpawnedUnit);
    }

    private void SetParked(bool parked)
    {
        if (m_AnimatorFlag.Length > 0)
            m_SpawnedUnit?.GetAnimator()?.SetBool(m_AnimatorFlag, parked);
    }
}
