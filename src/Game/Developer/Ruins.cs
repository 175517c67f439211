/*
 * Lays out 64 heaps of rubble in a grid aligned with the view: Model03 and Model10 of 16 building
 * types for both sides. Damage is prepared first; then each template only lends its skinned mesh
 * to RuinSettling, which leaves the remains under a new object, so no building is placed.
 */
namespace Ironvale.Game.Developer;

/// <summary>Shows what stays of all buildings of both sides once their rubble has sunk: first and last levels beside each other.</summary>
internal sealed class Ruins : IDeveloperScene
{
    private const float DISTANCE = 4.6f;
    private const int COLUMNS = 11;

    private static readonly string[] s_Buildings =
    [
        "Build_OilStor", "Build_MetalStor", "Build_IntelStor", "Build_OilProd", "Build_Dynamo", "Build_Radar", "Build_IntelProd", "Def_Cannon",
        "Def_Barracks", "Def_Bunker", "Def_MGTurret", "Def_Lamp", "Def_Mortar", "Def_Lookout", "Def_Flak", "Def_Sprayer",
    ];

    public void Open()
    {
        Damage.Prepare(distance: 58);
        string[] cards = [.. s_Buildings.SelectMany(static card => new[] { $"B{card}_Model03", $"B{card}_Model10", $"S{card}_Model03", $"S{card}_Model10" })];
        Vector2 right = new(GameView.Away.Y, -GameView.Away.X);
        for (int i = 0; i < cards.Length; i++)
        {
            // Both offsets are centred on zero: columns run from -5 to 5, the six rows from 2.5 to
            // -2.5. Card 12 is in column 1 of row 1, so it lies 18.4 to the left and 8.97 away.
            Vector2 place = right * ((i % COLUMNS - (COLUMNS - 1) / 2f) * DISTANCE) + GameView.Away * ((2.5f - i / COLUMNS) * DISTANCE * 1.3f);
            SceneObject rubble = World.Create("Rubble");
            rubble.Transform.Position = new Vector3(place.X, 0, place.Y);
            RuinSettling.LeaveRemains(rubble.Transform, Resources.Find<Template>(cards[i])!.Get<SkinnedRenderer>()!.Model!);
        }
    }
}
