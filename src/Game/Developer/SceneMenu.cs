/*
 * Builds a menu whose buttons open the other developer scenes by name. Open loads the skin before
 * it creates any element, then lets AddButton place one button per name in columns of eight.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>A button for each developer scene.</summary>
public sealed class SceneMenu : IDeveloperScene
{
    private const int ROWS = 8;
    private const float WIDTH = 260, HEIGHT = 58, GAP = 12;

    public void Open()
    {
        Skin.Load();
        Skin.Use(Faction.Brask);
        RectTransform ground = Kit.AddBackground(Kit.AddCanvas("Menu"));
        Kit.Write(Kit.Place(ground, "Title", Align.UpperLeft, 40, -30, 600, 60), "Developer scenes", "Title", 40);
        string[] names = [.. DeveloperScenes.Names.Where(name => name != nameof(SceneMenu))];
        // Fills a column from top to bottom before starting the next: button 9 is in column 1, row
        // 1, at x = 40 + 272 = 312 and y = -110 - 70 = -180.
        for (int i = 0; i < names.Length; i++)
            AddButton(ground, names[i], 40 + i / ROWS * (WIDTH + GAP), -110 - i % ROWS * (HEIGHT + GAP));
    }

    private static void AddButton(RectTransform ground, string scene, float x, float y)
    {
        RectTransform button = Kit.Place(ground, scene, Align.UpperLeft, x, y, WIDTH, HEIGHT);
        Kit.MakeButton(button, "Secondary", () => DeveloperScenes.Open(scene));
        Kit.Label(button, scene, Skin.Inks.Text);
    }
}
