/*
 * Draws props from simple solids and offers them through Models as named recipes, one static
 * method for each, except the tortoise, which Cast.Extras draws. Every method adds its parts to
 * the MeshBuilder it is given and keeps no state, so one prop can change without the others. A
 * scope from At or Glowing holds for what is drawn until it is disposed, and scopes nest. In a
 * product of matrices the left one acts first. Sizes are literals, so parts that touch must be
 * moved together.
 */
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What announces the spells of heroes: one thing each, which belongs to its hero. All stand on the origin and look along +z.</summary>
internal sealed class HeroProps : IModelSource
{
    public IEnumerable<ModelRecipe> Models =>
    [
        new("Prop_Drawer", Drawer),
        new("Prop_BigAnchor", Anchor),
        new("Prop_Glove", Glove),
        new("Prop_Tortoise", Cast.Extras.Dumpling),
        new("Prop_Plumb", PlumbBob),
        new("Prop_Bouquet", Bouquet),
        new("Prop_Spotlight", Spotlight),
        new("Prop_Watch", Watch),
        new("Prop_Gavel", Gavel),
    ];

    /// <summary>Grannik's drawer, heaped with red-hot rivets.</summary>
    private static void Drawer(MeshBuilder m)
    {
        m.Box(0, 0, 0, 1.4f, .5f, .9f, Plank, 0, Wood * .6f, closed: true);
        m.Box(0, -.06f, .48f, 1.6f, .64f, .12f, Teal, .04f, LightTeal, closed: true);
        m.Box(0, .12f, .56f, .5f, .2f, .06f, Cream, 0, closed: true);
        m.Ball(V(0, .46f, .6f), .12f, Brass, 7, 5);
        // The sign of lean, in degrees, is opposite to that of x, so the rivets fan outwards.
        foreach ((float x, float z, float lean) in (ReadOnlySpan<(float, float, float)>)
            [(-.5f, .1f, 24), (-.17f, .2f, 6), (.18f, .1f, -8), (.5f, .2f, -26), (0, -.3f, 0)])
        {
            using MeshBuilder.Scope rivet = m.At(TurnZ(lean) * Move(x, .62f, z));
            using MeshBuilder.Scope heat = m.Glowing(.35f);
            // The shank is centred on the scope's origin, so a rivet leans about its own middle;
            // the lower end, near .32, stays sunk below the box's top at .5.
            m.Rod(V(0, -.3f, 0), V(0, .3f, 0), .11f, Hex(0xF0641A), 6, bevel: 0);
            m.Rod(V(0, .3f, 0), V(0, .48f, 0), .24f, Hex(0xFFB040), 7, .1f, 0);
        }
    }

    /// <summary>The anchor that Grannik heaves.</summary>
    private static void Anchor(MeshBuilder m)
    {
        m.Rod(V(0, .1f, 0), V(0, 1.3f, 0), .13f, DarkSlate, 7, bevel: 0);
        m.Rod(V(-.44f, 1.08f, 0), V(.44f, 1.08f, 0), .12f, Plank * 1.1f, 7, bevel: 0);
        for (int i = 0; i < 8; i++)
            m.Rod(Ring(i), Ring(i + 1), .075f, Orange, 5, bevel: 0);
        for (int i = 0; i < 6; i++)
            m.Rod(Arm(i), Arm(i + 1), .14f, DarkSlate, 6, bevel: 0);
        // The flukes start beside the ends of the arm, about (±.72, .51), and taper upwards. They
        // don't follow Arm by themselves.
        foreach (int side in BothSides)
            m.Rod(V(side * .74f, .48f, 0), V(side * .66f, .9f, 0), .28f, Slate, 4, .02f, 0);

        // Step 8 is 360 degrees and meets step 0, which closes the ring. Its lowest point, 1.5 -
        // .2, is the top of the shank.
        static Vector3 Ring(int step) => V(Cos(step * 45) * .2f, 1.5f + Sin(step * 45) * .2f, 0);
        // Runs from 192 to 348 degrees, evenly about 270, so step 3 is the lowest point, at .62 -
        // .54 = .08, by the shank's foot.
        static Vector3 Arm(int step) => V(Cos(step * 26 + 192) * .74f, .62f + Sin(step * 26 + 192) * .54f, 0);
    }

    /// <summary>The work glove that comes with Ottoline's job offer, held out for a handshake.</summary>
    private static void Glove(MeshBuilder m)
    {
        m.Drum(0, 0, 0, .3f, .36f, Teal, 8, .04f, closed: true);
        m.Box(0, .34f, 0, .66f, .56f, .28f, Oilskin, .08f, closed: true);
        // Roots are .17 apart and tips .2, so the fingers spread. The cosine gives tips of about
        // 1.28, 1.35, 1.34 and 1.26. Roots at .82 are hidden in the palm, which ends at .9.
        for (int i = 0; i < 4; i++)
            m.Rod(V(i * .17f - .255f, .82f, 0), V(i * .2f - .3f, 1.24f + .12f * Cos(i * 50 - 70), 0), .095f, Oilskin * 1.08f, 7, bevel: .04f);
        m.Rod(V(.26f, .48f, .02f), V(.64f, .86f, .06f), .11f, Oilskin * 1.08f, 7, bevel: .04f);
        m.Box(0, .5f, .15f, .4f, .22f, .02f, Cream, 0);
    }

    /// <summary>Plumb's plummet, whose point shows exactly where.</summary>
    private static void PlumbBob(MeshBuilder m)
    {
        // Points are radius and height, from the tip upwards; a radius of 0 closes each end.
        m.Lathe([(0, 0), (.12f, .26f), (.36f, .74f), (.36f, .92f), (.2f, 1.02f), (.14f, 1.2f), (0, 1.22f)], 10, Steel, Brass, Brass * 1.15f, Orange, Brass,
            Brass * 1.2f, Brass);
        m.Rod(V(0, 1.2f, 0), V(0, 2.3f, 0), .045f, Crimson * 1.4f, 5, bevel: 0);
    }

    /// <summary>The lamp that follows Vessaline, with its flaps open.</summary>
    private static void Spotlight(MeshBuilder m)
    {
        using MeshBuilder.Scope lamp = m.At(0, .8f, 0);
        m.Rod(V(0, 0, -.6f), V(0, 0, .3f), .42f, Violet * 1.2f, 10, .54f, 0);
        m.Rod(V(0, 0, .3f), V(0, 0, .38f), .6f, Gold, 10, bevel: 0);
        using (m.Glowing(.9f))
            m.Rod(V(0, 0, .38f), V(0, 0, .42f), .48f, Hex(0xFFE68A), 10, bevel: 0);
        for (int i = 0; i < 4; i++)
        {
            // The flap tilts about its lower edge, moves out to the rim, and only then turns
            // around the lamp's axis; another order would scatter the four.
            using (m.At(TurnX(24) * Move(0, .56f, .38f) * TurnZ(i * 90)))
                m.Box(0, 0, 0, .74f, .4f, .06f, Gunmetal, 0, closed: true);
        }

        foreach (int side in BothSides)
            m.Rod(V(side * .74f, 0, -.1f), V(side * .3f, .9f, -.1f), .07f, Gold, 5, bevel: 0);
    }

    /// <summary>Roses that somebody threw on Vessaline's stage.</summary>
    private static void Bouquet(MeshBuilder m)
    {
        m.Lathe([(.06f, 0), (.16f, .3f), (.56f, 1), (.48f, .96f)], 9, LightSlate, Bone, Paper, White);
        m.Drum(0, .26f, 0, .2f, .12f, Violet * 1.5f, 9, 0, closed: true);
        for (int i = 0; i < 7; i++)
        {
            // Six roses stand 60 degrees apart, and the seventh fills the middle, higher up.
            Vector3 place = i == 6 ? V(0, 1.2f, 0) : Around(i * 60, .34f, 1.04f);
            m.Ball(place, .22f, i % 2 == 0 ? Crimson * 1.6f : Hex(0xE85A78), 7, 5);
            // Set off by about .14, the small ball sticks out of the rose by about .04, upwards
            // and to the front.
            m.Ball(place + V(0, .1f, .1f), .12f, Hex(0xF48AA0), 6, 4);
        }
    }

    /// <summary>The Adjuster's pocket watch. It is time.</summary>
    private static void Watch(MeshBuilder m)
    {
        // Turns the drums' axis from y to z, so the dial faces forwards, with its surface at z =
        // .13.
        using (m.At(TurnX(90) * Move(0, .72f, 0)))
        {
            m.Drum(0, -.1f, 0, .7f, .2f, Gold, 16, .05f, closed: true);
            m.Drum(0, .1f, 0, .58f, .03f, Paper, 16, 0, closed: true);
        }

        // A box's y is its underside, so .69 is the dial's centre, .72, less half the mark's
        // height.
        for (int i = 0; i < 12; i++)
            m.Box(Cos(i * 30) * .48f, .69f + Sin(i * 30) * .48f, .14f, .06f, .06f, .02f, Gunmetal, 0);
        m.Rod(V(0, .72f, .17f), V(0, 1.12f, .17f), .04f, Gunmetal, 4, bevel: 0);
        m.Rod(V(0, .72f, .17f), V(.26f, .86f, .17f), .05f, Crimson * 1.4f, 4, bevel: 0);
        m.Rod(V(0, 1.4f, 0), V(0, 1.58f, 0), .1f, Gold, 7, bevel: 0);
        m.Ball(V(0, 1.64f, 0), .12f, Gold * 1.2f, 7, 5);
    }

    /// <summary>The Bailiff brings the court's hammer along.</summary>
    private static void Gavel(MeshBuilder m)
    {
        using MeshBuilder.Scope lean = m.At(TurnZ(-24) * Move(-.2f, .3f, 0));
        m.Rod(V(-.5f, 0, 0), V(.5f, 0, 0), .32f, Wood * 1.1f, 10, bevel: .05f);
        // The bands are .03 wider than the head, so they show around it.
        foreach (int side in BothSides)
            m.Rod(V(side * .34f, 0, 0), V(side * .44f, 0, 0), .35f, Gold, 10, bevel: 0);
        m.Rod(V(0, .28f, 0), V(0, 1.5f, 0), .085f, Plank, 7, bevel: 0);
        m.Ball(V(0, 1.52f, 0), .14f, Gold, 7, 5);
    }
}
