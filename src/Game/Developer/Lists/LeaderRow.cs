/*
 * Displays one Leader at a time in the widgets of its template; since rows are recycled, Setup has
 * to overwrite everything that depends on the entry.
 */
namespace Ironvale.Game.Developer;

/// <summary>A recycled leaderboard row.</summary>
internal sealed class LeaderRow : Behaviour, ScrollBox2ListItem<Leader>
{
    private static readonly string[] s_Medals = ["Icon_PlaceGold", "Icon_PlaceSilver", "Icon_PlaceBronze", "Icon_PlaceOther"];

    [Authored] public Text? Place { get; private set; }
    [Authored] public Image? Medal { get; private set; }
    [Authored] public new Text? Name { get; private set; }
    [Authored] public Image? Side { get; private set; }
    [Authored] public Text? Trophies { get; private set; }

    /// <summary>
    /// Relies on the template to supply all five widgets.
    /// </summary>
    public void Setup(Leader data)
    {
        Place!.Value = $"{data.Place}";
        // Places count from 1. Place 1 takes index 0, and place 7 is capped to 4 and takes index
        // 3, the medal for the rest.
        Medal!.Sprite = Sprites.Find(s_Medals[Math.Min(data.Place, s_Medals.Length) - 1]);
        Name!.Value = data.Name;
        Side!.Sprite = Sprites.Find(data.Side == Faction.Brask ? "Icon_CrestBrask" : "Icon_CrestSkarn");
        Trophies!.Value = $"{data.Trophies}";
    }
}
