/*
 * Builds a scene for looking at islands: light, camera, and a menu with one button per scene name.
 * Open sets all this up and then calls Show for the first name, so an island stands there before
 * any click. Each button calls Show, which replaces the island and keeps the new load in m_Shown
 * for the next call.
 */
using Ironvale.Game.UI;

namespace Ironvale.Game.Developer;

/// <summary>Shows all home and battle islands as the game loads them.</summary>
public sealed class Grounds : IDeveloperScene
{
    private const float PANEL = 220;

    private static readonly string[] s_Names =
    [
        MapManager.MAP_NAME_BRASK, MapManager.MAP_NAME_SKARN,
        "Doorstep", "SoupKitchen", "Washday", "CrookedLight",
        "TeacupRock", "Nettlehook", "LowerKettle", "Jamboree", "SlowFerry", "Gullwick", "OldWinch", "Candlemoor",
        "LostProperty", "Fogbank", "SmallPrint", "Anchorage",
        "Level01", "Level02", "Level03", "Level04", "Level05", "Level06", "Level07", "Level08", "Level09",
    ];

    private SceneLoad? m_Shown;

    public void Open()
    {
        World.Copy(Resources.Find<Template>("Lighting")!);
        SceneObject eye = World.Create("Camera");
        Camera camera = eye.Add<Camera>();
        camera.IsMain = camera.SeesTrimmed = true;
        camera.Background = Color.Parse("4D809E");
        eye.Add<StageCamera>().Target = new Vector3(2, 0, -4);
        Skin.Load();
        Skin.Use(Faction.Brask);
        RectTransform canvas = Kit.AddCanvas("Grounds");
        RectTransform names = Kit.MakeMenu(canvas, "Names", Align.Left, PANEL);
        foreach (string name in s_Names)
            Kit.AddChoice(names, name, () => Show(name));
        SceneObject zones = World.Create("Zones");
        // Starts switched off; the button flips it.
        zones.Active = false;
        zones.Add<DebugPlayerBaseZones>();
        Kit.AddChoice(names, "Base zones", () => zones.Active = !zones.Active);
        Show(s_Names[0]);
    }

    private void Show(string name)
    {
        // On the first call nothing is loaded yet, so this is skipped. Loading is additive, so the
        // former island has to be unloaded here or both would stand together.
        if (m_Shown?.Scene is { } former)
            Scenes.Unload(former);
        m_Shown = Scenes.Load(name, additive: true);
    }
}
