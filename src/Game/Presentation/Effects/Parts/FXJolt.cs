namespace Ironvale.Game;

/// <summary>Jolts the buildings within a radius of 1 m, at the scale of its object, as something heavy comes down in their middle.</summary>
public sealed class FXJolt : FXInterface
{
    /// <summary>Metres by which buildings are thrown aside.</summary>
    private const float REACH = .3f;

    /// <summary>Seconds after its effect starts.</summary>
    public float m_Delay;

    private float m_Timer;

    protected override void OnPlay(EngineObject? owner)
    {
        m_Timer = m_Delay;
        Enabled = true;
    }

    protected override void OnStop(bool kill) => Enabled = false;

    protected override void AfterFrame()
    {
        m_Timer -= Time.Step;
        if (m_Timer > 0)
            return;
        Enabled = false;
        var place = new SpellPlace(Transform.Position, Transform.LossyScale.X);
        foreach (BuildingUnit building in BuildingUnit.GetAllOnScreen())
        {
            if (!building.GetHealth().IsDead() && place.Reaches(building))
                building.Get<BuildingJolt>()?.Push(building.GetPosition() - place.Center + Vector3.UnitX * .1f, REACH);
        }
    }
}
