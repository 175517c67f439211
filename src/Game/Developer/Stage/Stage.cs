/*
 * Composes a large showpiece scene from fixed coordinates: a home base in the south, a second base
 * in the north, roads, and a skirmish on the southern shore side. All of it goes through one
 * StageSet, which Open creates first and finishes last, after buildings, roads and people have
 * been added. Fighters get their individual values right after they are created and then run by
 * themselves. Moving a building may mean moving the roads, walls or units that were placed to
 * match it.
 */
using Ironvale.Game.Island;

namespace Ironvale.Game.Developer;

/// <summary>Ironvale's home island with a branch of the Concession in its north.</summary>
internal sealed class Stage : IDeveloperScene
{
    private StageSet m_Set = null!;

    public void Open()
    {
        m_Set = new StageSet("ironvale");
        BuildHome();
        BuildBranch();
        AddRoads();
        AddPeople();
        StageSet.Show("FX_Blaze", new Vector3(13.6f, 0, -1.2f), goesOn: true);
        World.Copy(Resources.Find<Template>("Life_Ironvale")!);
        m_Set.Finish(-.4f, -11.6f);
    }

    private void BuildHome()
    {
        // The last two numbers are x and z on the ground. The home base stays south of z = 2,
        // which leaves a strip free before the branch, whose southernmost building is at 8.5.
        m_Set.Build("BBuild_HQ", 6, 3, -17);
        m_Set.Build("BBuild_OilStor", 4, -6, -9);
        m_Set.Build("BBuild_OilProd", 3, -9.5f, -9);
        m_Set.Build("BBuild_OilProd", 3, -6, -12.5f);
        m_Set.Build("BBuild_OilProd", 3, -6, -5.5f);
        m_Set.Build("BBuild_MetalStor", 4, 12, -9);
        m_Set.Build("BBuild_MetalProd", 3, 8.5f, -9);
        m_Set.Build("BBuild_MetalProd", 3, 12, -5.5f);
        m_Set.Build("BBuild_HeroPost", 4, 2.6f, -9.6f);
        m_Set.Build("BBuild_Radar", 4, 3.0f, -4.2f);
        m_Set.Build("BBuild_IntelStor", 3, -1.6f, -7.2f);
        m_Set.Build("BBuild_Helipad", 4, -2.2f, -1.8f);
        m_Set.Build("BBuild_IntelProd", 3, 8.0f, -3.2f);
        m_Set.Build("BBuild_Dynamo", 3, 7.4f, 1.6f);
        m_Set.Build("BDef_Barracks", 3, 2.8f, .8f);
        m_Set.Build("BDef_MGTurret", 2, -7.5f, -17.5f);
        m_Set.Build("BDef_MGTurret", 2, 10.6f, -15.0f);
        m_Set.Build("BDef_MGTurret", 2, -9.6f, -5.4f);
        m_Set.Build("BDef_Cannon", 3, -3.0f, -18.6f);
        m_Set.Build("BDef_Sprayer", 2, 8.4f, -19.4f);
        m_Set.Build("BDef_Lamp", 3, -10.2f, -13.4f);
        m_Set.Build("BDef_Mortar", 3, -1.4f, -13.2f);
        m_Set.Build("BDef_Flak", 2, 15.6f, -12.8f);
        m_Set.Build("BDef_Lookout", 2, -7.6f, .8f);
        m_Set.Build("BDef_SeaGun", 3, -16.4f, -8.4f);
        // The two southern walls leave a gap from x = -1 to 6.5, where the road at x = 3 passes
        // through; the third wall runs north along the eastern flank.
        m_Set.Wall("BDef_TankTrap", new Vector2(-6, -21.6f), new Vector2(-1, -21.6f));
        m_Set.Wall("BDef_TankTrap", new Vector2(6.5f, -21.8f), new Vector2(11.5f, -21.8f));
        m_Set.Wall("BDef_TankTrap", new Vector2(13.4f, -19.6f), new Vector2(13.4f, -14.6f));
        // The first two mines lie on either side of the road at x = 3, in front of the gap in the
        // walls.
        foreach ((float x, float z) in new[] { (1.0f, -23.0f), (4.8f, -23.4f), (-8.8f, -20.4f) })
            m_Set.Build("BDef_Mine", 1, x, z);
    }

    private void BuildBranch()
    {
        m_Set.Build("SBuild_HQ", 6, 4, 15);
        m_Set.Build("SBuild_OilStor", 4, -2.5f, 14);
        m_Set.Build("SBuild_OilProd", 3, -6.5f, 14);
        m_Set.Build("SBuild_MetalStor", 4, 11, 15);
        m_Set.Build("SBuild_Radar", 4, 10.5f, 20.5f);
        m_Set.Build("SBuild_HeroPost", 4, -2.5f, 19);
        m_Set.Build("SBuild_Helipad", 4, 4, 21);
        m_Set.Build("SDef_MGTurret", 2, 0, 9.5f);
        m_Set.Build("SDef_MGTurret", 2, 8, 9.5f);
        m_Set.Build("SDef_Cannon", 3, 4, 8.5f);
        m_Set.Build("SDef_Lamp", 3, -5, 9.5f);
        m_Set.Build("SDef_Mortar", 3, 12.5f, 9.5f);
    }

    private void AddRoads()
    {
        // Leads out through the gap between the walls, to where the two sides of the skirmish
        // meet.
        m_Set.Road(3, -20, 3, -25, .8f);
        m_Set.Road(-11.5f, -3.4f, -4, -3.6f, .5f);
        m_Set.Road(-3.9f, -4, -3.9f, -16, .5f);
        m_Set.Road(-3.9f, -11.4f, 6.4f, -12.6f, .6f);
        m_Set.Road(6.3f, -1, 6.3f, -14, .5f);
        // Runs north from the strip between the bases into the branch.
        m_Set.Road(.6f, 5, .6f, 21, .6f);
    }

    private void AddPeople()
    {
        // Courage is set on the returned fighter, before its start copies it. At 0.5 to 1.5 per
        // hit, 40 lasts for 27 to 80 hits, so heroes outlive troops with the default of 9.
        m_Set.Fighter("Hero_Grannik", 1.0f, -21.9f, 150).Courage = 40;
        // Integer division makes two rows of two: x alternates between 3.8 and 4.7, and z is -21.2
        // for the first pair and -22.2 for the second.
        for (int i = 0; i < 4; i++)
            m_Set.Fighter("Troop_Deckhand", 3.8f + i % 2 * .9f, -21.2f - i / 2, 150);
        // A short range makes this one walk right up to its enemy, while the default of 4.5 m lets
        // others attack from a distance.
        m_Set.Fighter("Troop_Bosun", 6.6f, -20.6f, 150).Range = 1.3f;
        m_Set.Fighter("Veh_Trundle", 6.5f, -23.6f, 140).Courage = 30;
        // Five raiders stand 1.1 m apart in a zigzag, with z alternating between -24.9 and -25.7.
        // They start well within the fighters' sight of 40 m, so the skirmish begins by itself.
        for (int i = 0; i < 5; i++)
            m_Set.Fighter("Troop_SkarnTrooper", 1.6f + i * 1.1f, -24.9f - i % 2 * .8f, 20, isRaider: true);
        m_Set.Fighter("Troop_Sealer", 3.4f, -26.2f, 20, isRaider: true).Range = 3.4f;
        m_Set.Fighter("Hero_Vessaline", 5.6f, -26.4f, 20, isRaider: true).Courage = 24;

        m_Set.Unit("Hero_Ottoline", -1.2f, -4.6f, 210);
        m_Set.Unit("Troop_Patcher", 5.2f, -11.8f, 240);
        // Uses the same x and z as the helipad of the home base, so the two have to be moved
        // together.
        m_Set.Unit("Air_Postcopter", -2.2f, -1.8f, 200, .52f);
        // Three rows of two in the branch: x is 1.2 or 2.1, and z is 10.8, 11.75 or 12.7. They are
        // placed as plain units, apart from the raiders in the south.
        for (int i = 0; i < 6; i++)
            m_Set.Unit("Troop_SkarnTrooper", 1.2f + i % 2 * .9f, 10.8f + i / 2 * .95f, 180);
    }
}
