using static Ironvale.ContentBuild.Models.Buildings.BuildingLooks;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Island;

/// <summary>What the south-eastern beach of each home island has: the chain that the island hangs on, and a jetty.</summary>
internal sealed class HomeShores : IModelSource
{
    /// <summary>Turn +x to the right edge of the player's view and to the open sea.</summary>
    private const float ACROSS_VIEW = -35, TO_SEA = -55;

    /// <summary>So long that no view of the base shows its end.</summary>
    private const int LINKS = 14;
    private const float LINK_LENGTH = 1.22f;

    private static readonly Vector3 s_ChainFoot = V(.1f, 1.2f, 0), s_ChainWay = Vector3.Normalize(V(1, .66f, 0));

    public IEnumerable<ModelRecipe> Models =>
    [
        Dressing("Harbour_Chain", IronvaleChain), Dressing("Harbour_Jetty", IronvaleJetty),
        Dressing("SkarnEstate_Chain", SkarnChain), Dressing("SkarnEstate_Jetty", SkarnJetty),
    ];

    /// <summary>Made fast on a rock, with the tools of those who grease it.</summary>
    private static void IronvaleChain(MeshBuilder m)
    {
        using (m.At(0, 0, 0, ACROSS_VIEW))
        {
            m.Blob(V(0, -.2f, 0), V(1.9f, 1.1f, 1.6f), DarkStone, Stone, 5);
            m.Blob(V(-1.3f, -.2f, .9f), V(.9f, .7f, .8f), DarkStone, Stone, 8);
            Shackle(m, Orange, Oilskin);
            HugeChain(m, Steel * .78f);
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
                m.Rod(V(i / 2 * 2.1f + .3f, -2.4f, i % 2 * 1.7f - .85f), V(i / 2 * 2.1f + .3f, .4f, i % 2 * 1.7f - .85f), .13f, Wood * .8f, 6, bevel: 0);
            Crate(m, 1.2f, .1f, -.5f, .5f, 12, Olive);
            Crate(m, 1.75f, .1f, -.45f, .42f, -8, Orange);
            Cask(m, 2.5f, .1f, -.5f, Teal, 1.2f);
            m.Rod(V(6.5f, .1f, -.6f), V(6.5f, 1.5f, -.6f), .06f, Wood, 6);
            Lamp(m, 6.5f, 1.5f, -.6f, .14f);
        }
    }

    /// <summary>Slabs on pillars, and a barrier before those who have no ticket.</summary>
    private static void SkarnJetty(MeshBuilder m)
    {
        using (m.At(0, 0, 0, TO_SEA))
        {
            for (int i = 0; i < 5; i++)
            {
                m.Box(i * 1.4f + .7f, 0, 0, 1.4f, .14f, 1.9f, Plinth, 0, Plinth * (i % 2 == 0 ? 1.15f : .98f), closed: true);
                m.Box(i * 1.4f + .7f, -2.4f, 0, .34f, 2.42f, 1.5f, Gunmetal * 1.4f, 0);
            }

            m.Pane(3.5f, .01f, .95f, 6.9f, .12f, .02f, Ice * .8f, .7f);
            m.Box(.5f, .14f, -1.05f, .4f, .9f, .4f, Crimson, .04f, Crimson * 1.2f);
            for (int i = 0; i < 6; i++)
                m.Box(.5f, .78f, i * .36f - .7f, .12f, .14f, .36f, i % 2 == 0 ? Paper : Crimson * 1.2f, 0, closed: true);
            m.Box(6.4f, .14f, -.6f, .14f, 1.5f, .14f, LightSlate, 0);
            m.Pane(6.4f, 1.64f, -.6f, .4f, .1f, .3f, Ice, 1);
        }
    }
}
