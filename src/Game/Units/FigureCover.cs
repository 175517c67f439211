using System.Runtime.CompilerServices;
using Task = System.Threading.Tasks.Task;

namespace Ironvale.Game;

/// <summary>Notices when buildings hide nearly all of a figure, which is then shown through them.</summary>
internal sealed class FigureCover(Unit unit)
{
    /// <summary>Who is hidden at so many of the spots is lost from sight, and who comes out is found again below the other.</summary>
    private const int LOST = 6, FOUND = 5;

    /// <summary>Metres by which a building is in front of a figure: its steps and porches aren't.</summary>
    private const float GAP = .4f;

    /// <summary>Half of the width of people without their weapons, as a fraction of their height; and of vehicles, as one of their width.</summary>
    private const float PERSON = .3f, HULL = .4f;

    /// <summary>Spots all over a figure: to the right in halves of its width, and upwards in fractions of its height.</summary>
    private static readonly Vector2[] s_Spots =
        [new(0, .92f), new(-.4f, .75f), new(.4f, .75f), new(0, .6f), new(-.4f, .4f), new(.4f, .4f), new(0, .15f)];

    private static readonly ConditionalWeakTable<Model, Task<SeenSurface>> s_Surfaces = [];

    /// <summary>Whether the player can't see it for buildings.</summary>
    public bool IsHidden { get; private set; }

    public void Look(List<Unit> near)
    {
        if (BraskUtil.GetMainCamera()?.Transform is not { } eye)
            return;
        float height = unit.GetDrawHeight(), half = BraskUtil.IsHuman(unit) ? height * PERSON : unit.GetDrawWidth() * HULL;
        Vector3 foot = unit.GetDrawnPosition(), right = eye.Right * half;
        int hidden = 0;
        foreach (Vector2 spot in s_Spots)
            hidden += IsBehind(near, foot + right * spot.X + Vector3.UnitY * (height * spot.Y), eye.Position) ? 1 : 0;
        IsHidden = hidden >= (IsHidden ? FOUND : LOST);
    }

    /// <summary>A falling building soon hides nobody.</summary>
    private static bool IsBehind(List<Unit> near, Vector3 place, Vector3 eye)
    {
        foreach (Unit other in near)
        {
            if (other is BuildingUnit building && !BraskUtil.IsWall(building) && !building.GetHealth().IsDead() && Hides(building, place, eye))
                return true;
        }

        return false;
    }

    private static bool Hides(BuildingUnit building, Vector3 place, Vector3 eye)
    {
        Vector3 apart = building.GetGridPosition() - place;
        float distance = Vector3.Dot(apart, GameView.TowardsCamera);
        if (apart.Length() > building.GetDimensions().X + building.GetExtents().Y
            || building.Object.GetBelow<SkinnedRenderer>() is not { Model: { } model } body)
            return false;

        // The surface is known as seen from afar, so the look from the real camera is taken where it meets the building.
        Vector3 way = (eye - place) / Vector3.Dot(eye - place, GameView.TowardsCamera);
        Vector3 met = place + (way - GameView.TowardsCamera) * MathF.Max(distance, 0);
        Task<SeenSurface> surface = s_Surfaces.GetValue(model, static model => Task.Run(() => new SeenSurface(model.Whole)));
        return surface.IsCompletedSuccessfully && surface.Result.Hides(body.Transform.ToLocal(met), GAP);
    }
}
