namespace Ironvale.Game.UI;

/// <summary>Gives a part of the UI the colours and sprites of a faction other than the player's.</summary>
public static class FactionSwappers
{
    public static void SetAllBelow(SceneObject root, Faction faction)
    {
        foreach (FactionColorSwapper swapper in root.GetAllBelow<FactionColorSwapper>(inactive: true))
            swapper.SetFaction(faction);
        foreach (FactionSpriteSwapper swapper in root.GetAllBelow<FactionSpriteSwapper>(inactive: true))
            swapper.SetFaction(faction);
    }
}
