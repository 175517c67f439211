/*
 * Lays out one island from hand-placed coordinates, with StageSet doing the building. Open creates
 * the set first, because the other methods place things through m_Set, and calls Finish last,
 * because that refreshes the island after everything has been added and makes the camera. Finish
 * also adds the director, which drops bombs because IsRaided is true.
 */
namespace Ironvale.Game.Developer;

/// <summary>The Concession's home island while it is being raided.</summary>
internal sealed class StageSkarn : IDeveloperScene
{
    private StageSet m_Set = null!;

    public void Open()
    {
        m_Set = new StageSet("skarn") { IsRaided = true };
        BuildHome();
        BuildDefence();
        AddPeople();
        m_Set.Road(3, -20, 3, -25, .8f);
        m_Set.Road(-11.5f, -11.4f, -3.9f, -11.0f, .5f);
        m_Set.Road(-3.9f, -4, -3.9f, -16, .5f);
        m_Set.Road(-3.9f, -11.2f, 6.4f, -12.6f, .6f);
        m_Set.Road(6.2f, 0, 6.2f, -14, .5f);
        // goesOn turns off the automatic lifetime, so the blaze is not taken away after a while.
        StageSet.Show("FX_Blaze", new Vector3(-8.1f, .9f, -18.2f), goesOn: true);
        World.Copy(Resources.Find<Template>("Life_Skarn")!);
        m_Set.Finish(-.4f, -11.6f);
    }

    private void BuildHome()
    {
        // No level is given here, so Build uses its default of 7 and loads SBuild_HQ_Model07.
        m_Set.Build("SBuild_HQ", 6, 3, -17);
        m_Set.Build("SBuild_OilStor", 4, -6, -9);
        m_Set.Build("SBuild_OilProd", 3, -9.5f, -9);
        m_Set.Build("SBuild_OilProd", 3, -6, -12.5f);
        m_Set.Build("SBuild_MetalStor", 4, 12, -9);
        m_Set.Build("SBuild_MetalProd", 3, 8.5f, -9);
        m_Set.Build("SBuild_MetalProd", 3, 12, -12.5f);
        m_Set.Build("SBuild_HeroPost", 4, 2.8f, -9.4f);
        m_Set.Build("SBuild_IntelStor", 3, -1.6f, -7.2f);
        m_Set.Build("SBuild_Helipad", 4, -2.4f, -2.0f);
        m_Set.Build("SBuild_Radar", 4, 3.2f, -3.6f);
        m_Set.Build("SBuild_IntelProd", 3, 8.0f, -4.0f);
        m_Set.Build("SBuild_Dynamo", 3, 12.4f, -4.0f);
    }

    private void BuildDefence()
    {
        m_Set.Build("SDef_Barracks", 3, -7.0f, -4.2f);
        m_Set.Build("SDef_Bunker", 3, 7.4f, .8f);
        m_Set.Build("SDef_Loft", 3, 2.6f, 2.0f);
        m_Set.Build("SDef_MGTurret", 2, -7.5f, -17.5f);
        m_Set.Build("SDef_MGTurret", 2, 9.4f, -16.6f);
        m_Set.Build("SDef_MGTurret", 2, -11.0f, -5.4f);
        m_Set.Build("SDef_Cannon", 3, -3.0f, -18.6f);
        m_Set.Build("SDef_Sprayer", 2, 8.6f, -20.0f);
        m_Set.Build("SDef_Lamp", 3, -10.2f, -13.4f);
        m_Set.Build("SDef_Mortar", 3, -1.4f, -13.2f);
        m_Set.Build("SDef_Flak", 2, 15.6f, -14.8f);
        m_Set.Build("SDef_Lookout", 2, -7.4f, .6f);
        m_Set.Build("SDef_SeaGun", 3, -16.6f, -7.0f);
        // A wall 5 units long gets 6 traps, as both ends are included. Whole lengths keep the
        // spacing at exactly 1.
        m_Set.Wall("SDef_TankTrap", new Vector2(-6, -21.6f), new Vector2(-1, -21.6f));
        m_Set.Wall("SDef_TankTrap", new Vector2(6.5f, -22.2f), new Vector2(11.5f, -22.2f));
        m_Set.Wall("SDef_TankTrap", new Vector2(12.6f, -20.4f), new Vector2(12.6f, -15.4f));
        foreach ((float x, float z) in new[] { (.6f, -23.0f), (5.2f, -23.4f), (-8.8f, -20.4f) })
            m_Set.Build("SDef_Mine", 1, x, z);
    }

    private void AddPeople()
    {
        m_Set.Fighter("Hero_Vessaline", 1.4f, -21.8f, 150).Courage = 40;
        // Two columns in ranks: i / 2 is a whole-number division, so i = 3 stands at x 3.9, z
        // -22.35.
        for (int i = 0; i < 5; i++)
            m_Set.Fighter("Troop_SkarnTrooper", 3.0f + i % 2 * .9f, -21.4f - i / 2 * .95f, 150);
        Fighter bailiff = m_Set.Fighter("Hero_Bailiff", 6.0f, -20.8f, 150);
        bailiff.Range = 1.4f;
        bailiff.Courage = 30;
        m_Set.Fighter("Troop_Sealer", 6.2f, -23.2f, 150).Range = 3.4f;
        m_Set.Fighter("Veh_Lumen", 7.4f, -24.4f, 140).Courage = 30;
        // A zigzag line: odd ones stand .8 further south, such as i = 3 at x 4.9, z -25.7.
        for (int i = 0; i < 5; i++)
            m_Set.Fighter("Troop_Deckhand", 1.6f + i * 1.1f, -24.9f - i % 2 * .8f, 20, isRaider: true);
        m_Set.Fighter("Troop_Patcher", 3.4f, -26.2f, 20, isRaider: true).Range = 3.4f;
        m_Set.Fighter("Hero_Grannik", 5.6f, -26.4f, 20, isRaider: true).Courage = 24;

        // Placed with Unit, these three get no Fighter component. Unit doesn't ask the island for
        // its height either, so the last one is lifted by hand to .75, at the same x and z as the
        // helipad.
        m_Set.Unit("Troop_Auditor", -3.9f, -13.9f, 160);
        m_Set.Unit("Troop_Warrantor", .3f, -11.8f, 210);
        m_Set.Unit("Air_Gavel", -2.4f, -2.0f, 195, .75f);
    }
}
