namespace Ironvale.Game;

/// <summary>Gives a unit its own copy of a targeting asset. All settings are on the asset.</summary>
public abstract class BaseTargetingBehaviour : Behaviour
{
    public TargetingReference m_TargetingSO;

    public BaseTargetingSO? Instance => m_TargetingSO.Instance;

    public virtual void InitializeMSG(Unit unit)
    {
        if (m_TargetingSO.Instantiate(unit) == null)
            Log.Error($"{Name} {GetType().Name}.InitializeMSG() Invalid Targeting SO");
    }

    /// <summary>The oldest member of a squad has its orders. When it falls, the next one takes over.</summary>
    public void DeathMSG(Unit unit)
    {
        // Ids count down.
        List<Unit> younger = UnitManager.Get()?.GetSquad(unit.GetSquad()).FindAll(member => member.GetID() < unit.GetID()) ?? [];
        if (younger.MaxBy(static member => member.GetID()) is { } heir)
            heir.GetTargeting()?.GetPriorities().TakeOver(PriorityTarget.Weight.Flare, unit.GetTargeting()!.GetPriorities());
    }

    protected override void WhenDestroyed() => m_TargetingSO.Destroy();
}
