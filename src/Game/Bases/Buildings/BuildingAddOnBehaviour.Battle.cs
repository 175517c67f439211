namespace Ironvale.Game;

/// <summary>In a battle the add-ons are part of their owner: it has their health, and they fall one by one as it is damaged.</summary>
public sealed partial class BuildingAddOnBehaviour : IHitReciever
{
    private int m_Count;

    /// <summary>The owner's health is cut into one band for each add-on and one for itself. A hit fells one add-on at most.</summary>
    public void OnHit(Hit hit)
    {
        int alive = 0;
        foreach (Unit? addOn in m_AddOns)
            alive += IsAlive(addOn) ? 1 : 0;
        if (alive > 0 && m_Unit!.GetHealth().GetPercentage() * (m_Count + 1) <= alive)
            Kill(Array.Find(m_AddOns, IsAlive));
    }

    public void DeathMSG()
    {
        foreach (Unit? addOn in m_AddOns.Where(IsAlive))
            Kill(addOn);
    }

    private static bool IsAlive(Unit? addOn) => addOn.Exists() && !addOn.GetHealth().IsDead();

    private static void Kill(Unit? addOn) => HitManager.ApplyHit(new Hit(null, addOn, new AttackInfo(AttackInfo.FATAL)));

    private void Merge(Unit addOn)
    {
        m_Count++;
        HealthBehaviour health = m_Unit!.GetHealth();
        health.SetMaxHealth(health.GetMaxHealth() + addOn.GetHealth().GetMaxHealth());
        foreach (ObjectiveBehaviour objective in Object.GetAll<ObjectiveBehaviour>())
            objective.AddToTotal(addOn.GetHealth().GetMaxHealth());
        addOn.GetTargetable().SetTargetable(false);
    }
}
