namespace Ironvale.Game;

/// <summary>Holds the units spawned during a frame until the registry is not being walked.</summary>
public sealed class NewUnitQueue : Behaviour
{
    private readonly Queue<Unit> m_NewUnits = new(10);

    public IEnumerable<Unit> Units => m_NewUnits;

    /// <summary>Right after the registry's late pass.</summary>
    public override int Order => -499;

    public void Add(Unit unit) => m_NewUnits.Enqueue(unit);

    /// <summary>Gives each unit its first update, then registers it. Units spawned by that update join the same flush.</summary>
    /// <param name="lateUpdate">The frame's animators have already run, so a new unit is posed here before it is drawn.</param>
    public void UpdateQueue(bool lateUpdate)
    {
        while (m_NewUnits.TryDequeue(out Unit? unit))
        {
            if (!unit.Exists())
                continue;
            unit.OnUpdate();
            Get<UnitManager>()!.Add(unit);
            if (lateUpdate)
                unit.GetAnimator()?.Advance(Time.Step);
        }
    }

    protected override void AfterFrame() => UpdateQueue(lateUpdate: true);
}
