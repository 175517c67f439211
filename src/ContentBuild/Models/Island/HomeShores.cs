using Ironvale.Game;
using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>What the beaches of each home island have: the chain that moors the island, a jetty, and those who take a day off.</summary>
internal sealed class HomeShores : IModelSource
{
    /// <summary>Turn +x to the right edge of the player's view and to the open sea.</summary>
    private const float ACROSS_VIEW = -35, TO_SEA = -55;

    /// <summary>The surface of the sea below the jetties, which lie a little deeper than the land.</summary>
    private const float WATER = HeightManager.WATER_HEIGHT + .4f;

    /// <summary>They reach over the beach to a post in the sea.</summary>
    private const int LINKS = 9;
    private const float LINK_LENGTH = 1.22f;

    private static readonly Vector3 s_ChainFoot = V(.1f, 1.2f, 0), s_ChainWay = Vector3.Normalize(V(1, .1f, 0));

    /// <summary>The top of the post to which the chain leads.</summary>
    private static readonly Vector3 s_ChainEnd = s_ChainFoot + s_ChainWay * (LINKS * LINK_LENGTH + .5f);

    public IEnumerable<ModelRecipe> Models =>
    [
        Dressing("Harbour_Chain", IronvaleChain), Dressing("Harbour_Jetty", IronvaleJetty),
        Dressing("SkarnEstate_Chain", SkarnChain), Dressing("SkarnEstate_Jetty", SkarnJetty),
        Dressing("Harbour_Wreck", IronvaleWreck), Dressing("SkarnEstate_Beach", SkarnBeach),
    ];

    /// <summary>The ribs of an old ship in the sand. Somebody has hung his hammock between them.</summary>
    private static void IronvaleWreck(MeshBuilder m)
    {
        const int RIBS = 7;
        m.PaintHeight = 2.6f;
        using (m.At(0, 0, 0, ACROSS_VIEW - 12))
        {
            m.Rod(V(-4.4f, .10f, 0), V(3.6f, .22f, 0), .16f, Wood * .8f, 5);
            m.Rod(V(3.5f, .10f, 0), V(4.9f, 2.70f, 0), .2f, Wood * .85f, 5, .11f);
            for (int i = 0; i < RIBS; i++)
            {
                float x = i * 1.05f - 3.4f, width = 1.5f - .05f * (i - 2) * (i - 2), rise = 1.7f + .14f * i - (i % 3 == 1 ? .7f : 0);
                foreach (int side in BothSides)
                {
                    Vector3 knee = V(x, rise * .36f, side * width);
                    m.Rod(V(x, .05f, side * .1f), knee, .10f, Wood, 4, bevel: 0);
                    m.Rod(knee, V(x, rise, side * width * 1.12f), .10f, Wood * 1.1f, 4, .07f, 0);
                }
            }

            foreach (float y in (ReadOnlySpan<float>)[.22f, .52f])
                m.Box(-.3f, y, -1.42f, 4.6f, .2f, .07f, Plank, 0);
            m.Sheet(V(.78f, .62f, 1.2f), V(1.72f, .62f, 1.2f), V(1.72f, .62f, -1.0f), V(.78f, .62f, -1.0f), Orange);
            m.Pebble(V(1.25f, .74f, .1f), V(.26f, .16f, .62f), Denim, 2, 8, 5);
            m.Ball(V(1.25f, .80f, -.72f), .2f, Tan, 8, 5);
            m.Drum(1.25f, .90f, -.66f, .30f, .07f, Sailcloth, 9, 0);
            m.Sheet(V(-3.4f, 1.3f, .9f), V(-2.35f, .9f, .8f), V(-2.35f, 1.3f, -1.3f), V(-3.4f, 1.8f, -1.4f), Sailcloth);
            Crate(m, -2.3f, 0, 1.9f, .5f, 25, Plank);
            Cask(m, -1.5f, 0, 2.1f, Orange, 1.3f);
        }
    }

    /// <summary>Sun loungers on their allotted places. One of them stands askew, and has been noticed.</summary>
    private static void SkarnBeach(MeshBuilder m)
    {
        m.PaintHeight = 2.6f;
        using (m.At(0, 0, 0, ACROSS_VIEW - 12))
        {
            for (int i = 0; i < 8; i++)
            {
                using (m.At(i % 4 * 1.5f - 2.6f, 0, i / 4 * 2.7f - 1.7f, i == 6 ? 24 : 0))
                    Lounger(m, i % 2 == 0 ? Crimson * 1.2f : Bone);
            }

            foreach (int side in BothSides)
            {
                using (m.At(side * 1.5f - .35f, 0, -1))
                {
                    m.Rod(V(0, 0, 0), V(0, 1.7f, 0), .05f, Bone, 5);
                    m.Lathe([(.95f, 1.45f), (.5f, 1.75f), (0, 1.9f)], 8, side < 0 ? Crimson * 1.1f : Hex(0x22A6A6), Bone);
                }
            }

            // the attendant's chair
            foreach ((int x, int z) in new[] { (-1, -1), (1, -1), (-1, 1), (1, 1) })
                m.Rod(V(3.9f + x * .45f, 0, z * .45f), V(3.9f + x * .3f, 1.5f, z * .3f), .06f, Bone, 4, bevel: 0);
            m.Box(3.9f, 1.45f, 0, .8f, .1f, .8f, Crimson, 0, closed: true);
            m.Box(3.9f, 1.5f, -.36f, .8f, .7f, .08f, Crimson, 0);
            m.Box(3.9f, 1.55f, 0, .36f, .5f, .3f, Slate, .04f);
            m.Box(3.9f, 2.05f, 0, .32f, .32f, .32f, Tan, .05f);
            m.Box(3.9f, 2.35f, 0, .5f, .07f, .5f, Bone, 0, closed: true);
        }
    }

    /// <summary>A frame on two trestles, with its back raised at −z.</summary>
    private static void Lounger(MeshBuilder m, Vector3 cloth)
    {
        const float SEAT = .36f, HINGE = -.3f;
        foreach (float z in (float[])[HINGE, .72f])
            m.Box(0, 0, z, .78f, SEAT, .09f, Wood * .8f, 0);
        m.Box(0, SEAT, .28f, .9f, .1f, 1.2f, cloth, 0, cloth * 1.08f, closed: true);
        using (m.At(TurnX(38) * Move(0, SEAT, HINGE)))
        {
            m.Box(0, 0, -.42f, .9f, .1f, .84f, cloth * .95f, 0, cloth, closed: true);
            m.Box(0, .1f, -.62f, .6f, .09f, .26f, Paper, 0);
        }
    }

    /// <summary>Made fast on a rock, with the tools of those who grease it.</summary>
    private static void IronvaleChain(MeshBuilder m)
    {
        using (m.At(0, 0, 0, ACROSS_VIEW))
        {
            m.Blob(V(0, -.2f, 0), V(1.9f, 1.1f, 1.6f), DarkStone, Stone, 5);
            m.Blob(V(-1.3f, -.2f, .9f), V(.9f, .7f, .8f), DarkStone, Stone, 8);
            Shackle(m, Orange, Oilskin);
            HugeChain(m, Steel * .78f);
            MooringPost(m, Wood * .8f, Orange, Oilskin);
            Lamp(m, s_ChainEnd.X, s_ChainEnd.Y + .6f, 0, .16f);
            Ladder(m, V(-.9f, 0, 1.9f), V(-.5f, 1.1f, .8f));
            Cask(m, 1.5f, 0, 1.5f, Teal, 1.4f);
            Flag(m, -1.2f, .3f, -.4f, 2.6f, Teal, Orange);
        }
    }

    /// <summary>The same chain with an inventory number.</summary>
    private static void SkarnChain(MeshBuilder m)
    {
        using (m.At(0, 0, 0, ACROSS_VIEW))
        {
            m.Prism(m.Polygon(8, 2), 0, .3f, .08f, Gunmetal * 1.5f, Plinth);
            using (m.Glowing(.6f))
                m.Prism(m.Polygon(8, 1.72f), .29f, .33f, 0, Ice * .8f);
            m.Prism(m.Polygon(8, 1.6f), .3f, .8f, .12f, Slate, LightSlate);
            Shackle(m, Crimson, Crimson * 1.2f);
            HugeChain(m, DarkSlate * 1.2f);
            MooringPost(m, Gunmetal * 1.5f, Crimson, Crimson * 1.2f);
            m.Pane(s_ChainEnd.X, s_ChainEnd.Y + .6f, 0, .3f, .2f, .3f, Ice, 1);
            m.Box(-.5f, .3f, 1.5f, 1.3f, .8f, .12f, Crimson, .03f, Crimson * 1.2f);
            for (int i = 0; i < 3; i++)
                Buildings.SkarnParts.Number(m, i * 3 + 1, i * .36f - .86f, .46f, 1.58f, .13f, Paper);
        }
    }

    /// <summary>Every second link is turned.</summary>
    private static void HugeChain(MeshBuilder m, Vector3 colour)
    {
        for (int i = 0; i < LINKS; i++)
        {
            Vector3 place = s_ChainFoot + s_ChainWay * i * LINK_LENGTH;
            using (m.At(TurnY(i % 2 * 90) * Aim(place, place + s_ChainWay)))
                Link(m, colour);
        }
    }

    /// <summary>Stands on the bottom of the sea, on three slanting legs.</summary>
    private static void MooringPost(MeshBuilder m, Vector3 legs, Vector3 side, Vector3 top)
    {
        const float FOOT = HeightManager.WATER_HEIGHT - 1.2f;
        for (int i = 0; i < 3; i++)
        {
            Vector3 foot = s_ChainEnd with { Y = FOOT } + Around(i * 120 + 30, 1.5f), head = s_ChainEnd - V(0, .3f, 0) + Around(i * 120 + 30, .2f);
            m.Rod(foot, head, .2f, legs, 6, bevel: 0);
            Surf(m, Vector3.Lerp(foot, head, (HeightManager.WATER_HEIGHT - foot.Y) / (head.Y - foot.Y)), .42f);
        }

        m.Drum(s_ChainEnd.X, s_ChainEnd.Y - .55f, 0, .62f, 1, side, 10, .06f, top);
        m.Drum(s_ChainEnd.X, s_ChainEnd.Y + .45f, 0, .8f, .16f, top, 10, .04f);
    }

    /// <summary>An oval of round iron with a bar across it, as anchor chains have.</summary>
    private static void Link(MeshBuilder m, Vector3 colour)
    {
        Vector2[] profile = Outline.Polygon(6, .18f), middle = Outline.Shift(Outline.Rectangle(1, 1.52f, .3f), 0, .76f);
        Vector2[][] ovals = Array.ConvertAll(profile, point => Outline.Inset(middle, -point.X));
        for (int side = 0; side < profile.Length; side++)
        {
            int next = (side + 1) % profile.Length;
            for (int i = 0; i < middle.Length; i++)
            {
                int end = (i + 1) % middle.Length;
                m.Quad(At(side, i), At(next, i), At(next, end), At(side, end), colour);
            }
        }

        m.Rod(V(-.4f, .76f, 0), V(.4f, .76f, 0), .13f, colour * .85f, 4, bevel: 0);

        Vector3 At(int side, int corner) => V(ovals[side][corner].X, ovals[side][corner].Y, -profile[side].Y);
    }

    /// <summary>The block that holds the first link.</summary>
    private static void Shackle(MeshBuilder m, Vector3 side, Vector3 top)
    {
        foreach (int end in BothSides)
            m.Box(0, .5f, end * .62f, 1.1f, 1.1f, .34f, side, .08f, top);
        m.Rod(V(0, 1.25f, -.95f), V(0, 1.25f, .95f), .2f, Steel, 8);
    }

    /// <summary>
    /// Planks on posts, with its land end at the origin. Their colours tell them apart: gaps would break into dots.
    /// </summary>
    private static void IronvaleJetty(MeshBuilder m)
    {
        const int PLANKS = 14;
        using (m.At(0, 0, 0, TO_SEA))
        {
            for (int i = 0; i < PLANKS; i++)
                m.Box((i + .5f) * .49f, 0, 0, .49f, .1f, 1.7f + .12f * Chance(i, 4), Mix(Plank * .9f, Sand, i % 2 * .25f + Chance(i, 2) * .3f), 0);
            for (int i = 0; i < 8; i++)
            {
                float x = i / 2 * 2.1f + .3f, z = i % 2 * 1.7f - .85f;
                m.Rod(V(x, -2.4f, z), V(x, .4f, z), .13f, Wood * .8f, 6, bevel: 0);
                Surf(m, V(x, WATER, z), .26f + .1f * Chance(i, 7));
            }

            Crate(m, 1.2f, .1f, -.5f, .5f, 12, Olive);
            Crate(m, 1.75f, .1f, -.45f, .42f, -8, Orange);
            Cask(m, 2.5f, .1f, -.5f, Teal, 1.2f);
            m.Rod(V(6.5f, .1f, -.6f), V(6.5f, 1.5f, -.6f), .06f, Wood, 6);
            Lamp(m, 6.5f, 1.5f, -.6f, .14f);
        }
    }

    /// <summary>Slabs on pillars with a red carpet between bollards, and a barrier before those who have no ticket.</summary>
    private static void SkarnJetty(MeshBuilder m)
    {
        using (m.At(0, 0, 0, TO_SEA))
        {
            for (int i = 0; i < 5; i++)
            {
                m.Box(i * 1.4f + .7f, 0, 0, 1.4f, .14f, 1.9f, Plinth, 0, Plinth * (i % 2 == 0 ? 1.15f : .98f), closed: true);
                m.Box(i * 1.4f + .7f, -2.4f, 0, .34f, 2.42f, 1.5f, Gunmetal * 1.4f, 0);
                foreach (int side in BothSides)
                {
                    Surf(m, V(i * 1.4f + .7f, WATER, side * .75f), .3f + .1f * Chance(i, 7));
                    m.Rod(V(i * 1.4f + 1.4f, .1f, side * .86f), V(i * 1.4f + 1.4f, .48f, side * .86f), .13f, Gunmetal * 1.5f, 6, bevel: 0);
                    m.Drum(i * 1.4f + 1.4f, .48f, side * .86f, .19f, .1f, Gold, 6, .03f);
                }
            }

            m.Box(3.8f, .14f, 0, 6.2f, .03f, .86f, Crimson * .8f, 0, Crimson * 1.1f);
            m.Pane(3.5f, .01f, .95f, 6.9f, .12f, .02f, Ice * .8f, .7f);
            m.Box(.5f, .14f, -1.05f, .4f, .9f, .4f, Crimson, .04f, Crimson * 1.2f);
            for (int i = 0; i < 6; i++)
                m.Box(.5f, .78f, i * .36f - .7f, .12f, .14f, .36f, i % 2 == 0 ? Paper : Crimson * 1.2f, 0, closed: true);
            m.Box(6.4f, .14f, -.6f, .14f, 1.5f, .14f, LightSlate, 0);
            m.Pane(6.4f, 1.64f, -.6f, .4f, .1f, .3f, Ice, 1);
        }
    }
}
