/*
 * Lists the blurred backgrounds of the full pages, with the same eight places for both skins. The
 * helpers Ironvale and Skarn turn a place, a scenery method, two colours and the actors into a
 * painting, and add the skin's sea, lamps and a veil derived from the sky. Quay and Terrace are
 * the two basic grounds, both with their surface at height 0; Market and Kiosks build on them, and
 * Roads is open water for both skins. Actors are placed by fixed numbers, so a change to a
 * ground's height or edge affects every page that uses it.
 */
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Paintings.StoryPaintings;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Paintings;

/// <summary>
/// What lies behind the full pages, for each skin: the harbour, and another part of it for the pages that have a place of their own
/// (<see cref="Game.UI.PageGround.Place"/>). Panels cover the middle, so the landmarks stand at the sides.
/// </summary>
internal static class PagePaintings
{
    /// <summary>
    /// Actors give x, z, yaw, size and an optional height. Boats lie at -1.3, level with the foot
    /// of the quay wall, while the others stand at 0. Buildings face the viewer at yaw 0 and
    /// figures at 180, so a figure on the left with 150 and one on the right with 210 mirror each
    /// other.
    /// </summary>
    public static IEnumerable<Painting> All =>
    [
        Ironvale("", Quay, 0xFFB4ECFF, 0xFF2386C4,
            new("BBuild_HQ_Model16", -5.6f, -2.2f, 20, 6.4f), new("BBuild_OilStor_Model12", -9.6f, -1.4f, 0, 3.6f),
            new("BBuild_Radar_Model05", -1.4f, -4, 0, 3.2f), new("BBuild_IntelStor_Model12", 2.2f, -4, 0, 3),
            new("BBuild_MetalProd_Model12", 6, -2.2f, -20, 5), new("BDef_Lookout_Model05", 9.4f, -1.2f, 0, 4.4f),
            new("Sea_Tug", 2.6f, 3, 120, 2.6f, -1.3f), new("Sea_Kettle", -3.4f, 3.6f, 235, 2.6f, -1.3f)),
        Ironvale("Arena_", Quay, 0xFFFFB0A0, 0xFFB83C5C,
            new("Hero_Grannik", -7, -.8f, 150, 5.4f), new("Troop_Bosun", -3.6f, -1.6f, 165, 3.4f), new("BDef_Lookout_Model05", -9.8f, -3, 0, 6),
            new("Hero_Ottoline", 7, -.8f, 210, 5), new("Troop_Deckhand", 3.8f, -1.6f, 195, 3.4f), new("BDef_Lookout_Model05", 9.8f, -3, 0, 6)),
        Ironvale("Fleet_", Roads, 0xFFC0E4FF, 0xFF3A6CC8,
            new("Sea_Tug", -6.6f, .8f, 130, 5.4f, -1.3f), new("Sea_Kettle", 6.6f, .4f, 235, 5.6f, -1.3f), new("Sea_Tug", -1.8f, -6, 110, 3, -1.3f),
            new("Sea_Kettle", 2.6f, -7, 250, 3, -1.3f), new("Sea_Tug", 10, -5, 215, 3.4f, -1.3f)),
        Ironvale("Works_", Quay, 0xFFB0F4CC, 0xFF1E9A74,
            new("BBuild_MetalProd_Model12", -6.8f, -1.8f, 25, 5.6f), new("BBuild_OilProd_Model12", 6.8f, -1.8f, -20, 5.6f),
            new("BBuild_MetalStor_Model12", -2, -3.6f, 0, 3.4f), new("BBuild_OilStor_Model12", 2.2f, -3.6f, 0, 3.4f)),
        Ironvale("Market_", Market, 0xFFF4B4D8, 0xFF8A45B0,
            new("Cargo_Gold_Model01", -6.9f, .9f, 25, 3.6f), new("Hero_Ottoline", -3.6f, -.6f, 160, 3.4f),
            new("BBuild_OilStor_Model12", -10, -3.4f, 0, 5),
            new("Cargo_Silver_Model01", 6.9f, .9f, -25, 3.6f), new("Troop_Patcher", 3.8f, -.6f, 200, 3),
            new("BBuild_MetalStor_Model12", 10, -3.4f, 0, 5)),
        Ironvale("Hold_", Quay, 0xFFC8C4FF, 0xFF5258C4,
            new("Cargo_Silver_Model01", -7.4f, .2f, 22, 4.4f), new("Cargo_Free_Model01", -4, -1.6f, 12, 3),
            new("Cargo_Titanium_Model01", -10, -3.4f, 10, 4.6f),
            new("Cargo_Gold_Model01", 7.4f, .2f, -22, 4.4f), new("Cargo_Victory_Model01", 4, -1.6f, -12, 3),
            new("Cargo_Platinum_Model01", 10, -3.4f, -10, 4.6f)),
        Ironvale("Yard_", Quay, 0xFFB4F0FF, 0xFF1E96C0,
            new("Veh_Trundle", -7, -.6f, 140, 5.4f), new("Veh_Runabout", 7, -.4f, 225, 4.6f), new("BDef_Lookout_Model05", -10.4f, -4, 0, 6.4f),
            new("BDef_Lookout_Model05", 3.4f, -4, 0, 4.6f), new("BBuild_Radar_Model05", -2.6f, -4, 0, 3.6f)),
        Ironvale("Home_", Quay, 0xFFFFC0C0, 0xFFC04C80,
            new("BBuild_HQ_Model16", -7.2f, -2.4f, 25, 8.4f), new("BDef_Lookout_Model05", 8.8f, -2, 0, 7)),
        Skarn("", Terrace, 0xFFB8C8F4, 0xFF3A5CB0,
            new("SBuild_HQ_Model16", -5.6f, -2.2f, 20, 6), new("SBuild_OilStor_Model12", -9.6f, -1.4f, 0, 3.6f),
            new("SBuild_Radar_Model05", -1.4f, -4, 0, 3.2f), new("SBuild_IntelStor_Model12", 2.2f, -4, 0, 3),
            new("SBuild_MetalProd_Model12", 6, -2.2f, -20, 5), new("SDef_Lookout_Model05", 9.4f, -1.2f, 0, 4.4f),
            new("Sea_Lien", 2.6f, 3, 120, 2.8f, -1.3f)),
        Skarn("Arena_", Terrace, 0xFFF49CA8, 0xFFA02C50,
            new("Hero_Vessaline", -7, -.8f, 150, 5.4f), new("Troop_SkarnTrooper", -3.6f, -1.6f, 165, 3.4f),
            new("SDef_Lookout_Model05", -9.8f, -3, 0, 6),
            new("Troop_SkarnTrooper", 7, -.8f, 210, 4.6f), new("Troop_SkarnTrooper", 3.8f, -1.6f, 195, 3.4f),
            new("SDef_Lookout_Model05", 9.8f, -3, 0, 6)),
        Skarn("Fleet_", Roads, 0xFFA8D0FF, 0xFF2A62C0,
            new("Sea_Lien", -6.6f, .8f, 130, 5.6f, -1.3f), new("Sea_Lien", 6.6f, .4f, 235, 5.6f, -1.3f), new("Sea_Lien", -1.8f, -6, 110, 3, -1.3f),
            new("Sea_Lien", 2.6f, -7, 250, 3, -1.3f), new("Sea_Lien", 10, -5, 215, 3.4f, -1.3f)),
        Skarn("Works_", Terrace, 0xFFA8E8D0, 0xFF22806E,
            new("SBuild_MetalProd_Model12", -6.8f, -1.8f, 25, 5.6f), new("SBuild_OilProd_Model12", 6.8f, -1.8f, -20, 5.6f),
            new("SBuild_MetalStor_Model12", -2, -3.6f, 0, 3.4f), new("SBuild_OilStor_Model12", 2.2f, -3.6f, 0, 3.4f)),
        Skarn("Market_", Kiosks, 0xFFA0F0E8, 0xFF1C8C98,
            new("CargoSkarn_Gold_Model01", -6.9f, .9f, 25, 3.6f), new("Hero_Vessaline", -3.6f, -.6f, 160, 3.6f),
            new("SBuild_OilStor_Model12", -10, -3.4f, 0, 5),
            new("CargoSkarn_Silver_Model01", 6.9f, .9f, -25, 3.6f), new("Troop_Warrantor", 3.8f, -.6f, 200, 3),
            new("SBuild_MetalStor_Model12", 10, -3.4f, 0, 5)),
        Skarn("Hold_", Terrace, 0xFFC8B0FF, 0xFF5C40B0,
            new("CargoSkarn_Silver_Model01", -7.4f, .2f, 22, 4.4f), new("CargoSkarn_Free_Model01", -4, -1.6f, 12, 3),
            new("CargoSkarn_Titanium_Model01", -10, -3.4f, 10, 4.6f), new("CargoSkarn_Gold_Model01", 7.4f, .2f, -22, 4.4f),
            new("CargoSkarn_Victory_Model01", 4, -1.6f, -12, 3), new("CargoSkarn_Platinum_Model01", 10, -3.4f, -10, 4.6f)),
        Skarn("Yard_", Terrace, 0xFF9CE4FF, 0xFF1E80B4,
            new("Veh_Repossessor", -7, -.6f, 140, 5.4f), new("Veh_Lumen", 7, -.4f, 225, 4.8f), new("SDef_Lookout_Model05", -10.4f, -4, 0, 6.4f),
            new("SDef_Lookout_Model05", 3.4f, -4, 0, 4.6f), new("SBuild_Radar_Model05", -2.6f, -4, 0, 3.6f)),
        Skarn("Home_", Terrace, 0xFFF0A0C0, 0xFF9A3068,
            new("SBuild_HQ_Model16", -7.2f, -2.4f, 25, 8), new("SDef_Lookout_Model05", 8.8f, -2, 0, 7)),
    ];

    /// <summary>
    /// The place brings its own underscore: Arena_ gives Page_Arena_Brask, and an empty place gives
    /// Page_Brask.
    /// </summary>
    private static Painting Ironvale(string place, Action<MeshBuilder> scenery, uint light, uint sky, params Painting.Actor[] actors) =>
        new($"Page_{place}Brask", PaintingFormat.Page, scenery, light, sky, actors) { Sea = 0xFF1F7F92, Veil = Shades(sky), Lamps = WarmLamps };

    /// <summary>
    /// The name must end in _Skarn for Painting.IsSkarn to hold, so a place that isn't empty has to
    /// end in an underscore.
    /// </summary>
    private static Painting Skarn(string place, Action<MeshBuilder> scenery, uint light, uint sky, params Painting.Actor[] actors) =>
        new($"Page_{place}Skarn", PaintingFormat.Page, scenery, light, sky, actors) { Sea = 0xFF34507A, Veil = Shades(sky), Lamps = ColdLamps };

    /// <summary>The veil has the colour of the sky: another one, or black, would turn the warm colours of the scenery to mud.</summary>
    private static (uint Light, uint Dark) Shades(uint sky)
    {
        // The mask drops the alpha byte, which Hex doesn't need and which would not fit a positive
        // int.
        Vector3 colour = Hex((int)(sky & 0xFFFFFF));
        // The top byte is the veil's opacity: 0x48 is about 28 percent, 0x98 about 60. The edge is
        // thus both darker and denser than the top.
        return (0x48000000 | Pack(colour * .4f), 0x98000000 | Pack(colour * .24f));

        // Expects channels from 0 to 1; a larger one would spill into its neighbour's bits.
        // Fractions are cut off: a full channel becomes 102 at .4 and 61 at .24.
        static uint Pack(Vector3 c) => (uint)(c.X * 255) << 16 | (uint)(c.Y * 255) << 8 | (uint)(c.Z * 255);
    }

    /// <summary>Strings of lanterns between the landmarks, out of focus.</summary>
    private static void WarmLamps(MeshBuilder m) => Lanterns(m, Warm, Warm * .9f, Orange);

    /// <summary>
    /// Shares the positions of WarmLamps, so the two skins differ only in the colours of their
    /// lights.
    /// </summary>
    private static void ColdLamps(MeshBuilder m) => Lanterns(m, Ice, Hex(0xFF4A5E), Ice * .8f);

    /// <summary>
    /// Needs at least one colour, since the index is taken modulo their number.
    /// </summary>
    private static void Lanterns(MeshBuilder m, params ReadOnlySpan<Vector3> colours)
    {
        using (m.Glowing(.55f))
        {
            for (int i = 0; i < 19; i++)
            {
                // Splits the row into strings of five. Within a string the place runs 0, .2, .4,
                // .6, .8 and the height 6.1, 5.59, 5.33, 5.33, 5.59; the next string begins at 6.1
                // again, so neighbours share a hanging point. The last string has only four
                // lanterns, which end at x = 11.7, mirroring the first at -11.7.
                float place = i % 5 / 5f;
                m.Ball(V(i * 1.3f - 11.7f, 6.1f - 3.2f * place * (1 - place), -1.4f), .3f, colours[i % colours.Length], 8, 5);
            }
        }
    }

    /// <summary>
    /// The awnings have the same x, -6.9 and 6.9, as the cargo that the market pages place in front
    /// of them, so the two should be moved together.
    /// </summary>
    private static void Market(MeshBuilder m)
    {
        Quay(m);
        Awning(m, -6.9f, -2, 4.6f, 2, 3.6f, Orange);
        Awning(m, 6.9f, -2, 4.6f, 2, 3.6f, LightTeal);
    }

    private static void Kiosks(MeshBuilder m)
    {
        Terrace(m);
        Awning(m, -6.9f, -2, 4.6f, 2, 3.6f, Crimson * 1.4f);
        Awning(m, 6.9f, -2, 4.6f, 2, 3.6f, LightSlate);
    }

    /// <summary>
    /// Has no quay, so the ships of the Fleet pages can also lie in the middle and at the back,
    /// where Quay and Terrace have their solid ground.
    /// </summary>
    private static void Roads(MeshBuilder m)
    {
        Waves(m);
        Isle(m, V(-9.5f, 5, -11), 1.6f, 2);
        Isle(m, V(.6f, 6, -13), 1.5f, 4);
        Isle(m, V(9.5f, 4.8f, -11), 1.7f, 5);
    }

    private static void Quay(MeshBuilder m)
    {
        Waves(m);
        Isle(m, V(-1.6f, 4.6f, -10), 1.5f, 2);
        Isle(m, V(4.4f, 5.4f, -12), 1.7f, 5);
        Isle(m, V(12.5f, 5.4f, -9), 1.5f, 4);
        // The wall ends at -.1 and the planks reach from -.12 to 0, so they overlap without a gap.
        // The planks are .2 deeper and jut out by .1 at the front, where they end at z = .6; the
        // boats of the harbour page lie beyond that edge.
        m.Box(0, -1.3f, -3, 40, 1.2f, 7, DarkStone, .1f);
        m.Box(0, -.12f, -3, 40, .12f, 7.2f, Plank, .03f, Sand);
        // Nine bollards from x = -10.4 to 10.4, just inside the front edge.
        for (int i = 0; i < 9; i++)
            m.Drum(i * 2.6f - 10.4f, 0, .3f, .16f, .4f, Dark, 8, .03f);
        Crate(m, -2.6f, 0, -.4f, .7f, 20, Wood);
        Cask(m, -1.5f, 0, -.5f, Teal, 1.5f);
        Cask(m, 3.4f, 0, -.6f, Orange, 1.4f);
    }

    /// <summary>
    /// Has the same measures as Quay, so that actors can stand at the same positions in both skins.
    /// </summary>
    private static void Terrace(MeshBuilder m)
    {
        Waves(m);
        m.Box(0, -1.3f, -3, 40, 1.2f, 7, DarkSlate, .05f);
        m.Box(0, -.12f, -3, 40, .12f, 7.2f, Slate, .03f, LightSlate);
        // The strip lies below the paving, from -.2 to -.14, and juts out .025 further, so it
        // shows as a line of light along the edge. With the wall's depth of 7 it would be hidden
        // inside.
        using (m.Glowing())
            m.Box(0, -.2f, -3, 40, .06f, 7.25f, Ice, 0);
        // Five banners from x = -8 to 8, set back .5 from the front edge.
        for (int i = 0; i < 5; i++)
            Banner(m, V(i * 4 - 8, 0, .1f), 2);
    }
}
