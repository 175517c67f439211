/*
 * Works out how many points a building's lost health has released, and gathers them briefly before
 * paying. OnHit moves them from the unpaid store to a waiting sum and starts a timer, which
 * EachFrame runs down until GiveAP pays. InitializeMSG has to come first, because the store is 0
 * until then and hits release nothing.
 */
namespace Ironvale.Game;

/// <summary>Pays out a building's action points to the attacker, in equal steps as it loses health.</summary>
public sealed class ActionPointBehaviour : Behaviour, IHitReciever
{
    /// <summary>Points that fall due within this many seconds are paid together.</summary>
    private const float PAYOUT_DELAY = 0.2f;

    private BuildingUnitBattle? m_Building;
    private int m_ActionPoints;
    private int m_APToGive;
    /// <summary>
    /// Negative while no payout is waiting.
    /// </summary>
    private float m_Timer = -1;

    public void InitializeMSG(Unit unit)
    {
        m_Building = unit as BuildingUnitBattle;
        if (m_Building == null)
            Log.Error($"{Name} ActionPointBehaviour.InitializeMSG() Is not attached to a building");
        else
            m_ActionPoints = m_Building.GetBuildingData()!.m_APValue;
    }

    public void OnHit(Hit hit)
    {
        int due = m_ActionPoints == 0 ? 0 : CountDuePoints(m_Building!);
        if (due == 0)
            return;
        m_ActionPoints -= due;
        m_APToGive += due;
        // Keeps ArePointsComing true while the payout waits; GiveAP takes the same sum off again.
        ActionPoints.Get()?.DuePoints += due;
        if (m_ActionPoints < 1)
            GiveAP();
        else
            m_Timer = PAYOUT_DELAY;
    }

    public void GiveAP()
    {
        ActionPoints.Get()?.DuePoints -= m_APToGive;
        ActionPoints.Get()?.GenerateAP(m_APToGive, m_Building!.GetRootTransform());
        m_APToGive = 0;
        m_Timer = -1;
    }

    protected override void EachFrame()
    {
        if (m_Timer < 0)
            return;
        m_Timer -= Time.Step;
        if (m_Timer < 0)
            GiveAP();
    }

    private int CountDuePoints(BuildingUnitBattle building)
    {
        HealthBehaviour health = building.GetHealth();
        if (health.IsDead())
            return m_ActionPoints;
        float value = building.GetBuildingData()!.m_APValue;
        int unpaid = m_ActionPoints;
        // With 4 points and health at 0.6, 0.6 <= 3/4 releases one and 0.6 <= 2/4 fails, so 3 stay
        // unpaid. The last point needs zero health.
        while (unpaid > 0 && health.GetRemainingHealthPercentage() <= (unpaid - 1) / value)
            unpaid--;
        return m_ActionPoints - unpaid;
    }
}
