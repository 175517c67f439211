namespace Ironvale.Game;

/// <summary>Jolts the buildings within a radius of 1 m, at the scale of its object, as something heavy comes down in their middle.</summary>
public sealed class FXJolt : FXDelayed
{
    /// <summary>Metres by which buildings are thrown aside.</summary>
    private const float REACH = .3f;

    protected override void Act()
    {
        var place = new SpellPlace(Transform.Position, Transform.LossyScale.X);
        foreach (BuildingUnit building in BuildingUnit.GetAllOnScreen())
        {
            if (!building.GetHealth().IsDead() && place.Reaches(building))
                building.Get<BuildingJolt>()?.Push(building.GetPosition() - place.Center + Vector3.UnitX * .1f, REACH);
        }
    }
}
