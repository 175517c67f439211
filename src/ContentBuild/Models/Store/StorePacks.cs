/*
 * Builds the recipes of the store's packs, each a name and a function that draws into a
 * MeshBuilder. All is the list to read: it passes each drawing through Pack, and yields Goods
 * twice, as drawn and through InSkarnColours, which lets the pack draw itself and then repaints
 * its corners. The drawing methods share no changing state; they work in the space of the scope
 * around them, so m.At can move, turn or shrink a whole pack inside another one. Barrel, Bars and
 * Coins are the common pieces, which Stowage heaps up too.
 */
using Ironvale.ContentBuild.Models.Buildings;
using Ironvale.ContentBuild.Models.Cast;
using Ironvale.ContentBuild.Models.Items;
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Store;

/// <summary>Still lifes of what the store sells. They are only rendered into sprites, so they are not in the model catalogue.</summary>
internal static class StorePacks
{
    /// <summary>What Ironvale's colours become on the Concession's goods.</summary>
    private static readonly (Vector3 From, Vector3 To)[] s_SkarnColours =
    [
        (Teal, Slate), (DarkTeal, DarkSlate), (LightTeal, LightSlate), (Orange, Crimson * 1.35f), (Cream, Bone), (Plank, Plinth), (Wood, DarkSlate),
        (Brass, LightSlate), (Leather, DarkCrimson), (Warm, Ice),
    ];

    /// <summary>
    /// The handle turns about HINGE, which must stay below TRAY_HEIGHT for its pins to sit on the
    /// side walls.
    /// </summary>
    private const float TRAY_HEIGHT = .6f, HINGE = .5f;

    private static readonly Vector3 s_Coin = Hex(0xF2A126), s_Bar = Hex(0xB9C6D2), s_OilDrum = Hex(0x46566A), s_Folder = Hex(0x62C98A);

    /// <summary>
    /// A pack that is added to Goods appears here under two names, such as Bundle_Oil01 and
    /// Skarn_Bundle_Oil01, while one that is added here has a single look. NumTypes is left out of
    /// the card packs because it is no rarity to draw.
    /// </summary>
    public static IEnumerable<ModelRecipe> All =>
    [
        .. Goods, .. Goods.Select(InSkarnColours), Pack("Welcome", WelcomeCrate),
        Pack("PieceOil", m => Barrel(m, 0, 0, 0, 1)), Pack("PieceMetal", Bar), Pack("PieceGold", m => File(m, 0, 0, s_Folder)),
        Pack("PieceUnit", m => Coins(m, 0, 0, 0, 3)), Pack("Boot", Boot),
        Pack("PieceHardCurrency", Tokens.Diamond), Pack("PiecePersistentEventCurrency", Tokens.Pennants),
        Pack("PieceToken_Buoys", Tokens.Buoy), Pack("PieceToken_Cogs", Tokens.Cog), Pack("PieceToken_Lanterns", Tokens.Lantern),
        Pack("AwaitedCrate", Stowage.Awaited), Pack("Hold", Stowage.Hold),
        Pack("Manual", Manuals.Pile), Pack("Medals", Medals),
        .. Enum.GetValues<Rarity>().Where(static rarity => rarity != Rarity.NumTypes)
            .Select(rarity => Pack("Cards" + rarity, m => Cards(m, rarity, 3))),
    ];

    /// <summary>What both sides buy, each in its own colours.</summary>
    private static IEnumerable<ModelRecipe> Goods =>
    [
        Pack("Oil01", OilCan), Pack("Oil02", OilBarrels), Pack("Oil03", m => Boatload(m, OilLoad)),
        Pack("Metal01", MetalBucket), Pack("Metal02", MetalCart), Pack("Metal03", m => Boatload(m, load => Bars(load, 4, 2))),
        Pack("Intel01", IntelNote), Pack("Intel02", IntelFiles), Pack("Intel03", IntelCabinet),
        Pack("Credits01", Purse), Pack("Credits02", CoinBox), Pack("Credits03", CoinChest),
        Pack("Builder", Toolbox), Pack("Pennants", Pennants),
    ];

    /// <summary>
    /// Returns a changed copy of the recipe and leaves the given one as it is. The repainting runs
    /// over all corners in the builder, so the builder must hold nothing else that should keep its
    /// colours.
    /// </summary>
    public static ModelRecipe InSkarnColours(ModelRecipe pack) => pack with
    {
        Name = "Skarn_" + pack.Name,
        IsSkarn = true,
        Build = m =>
        {
            // This has to come first, since the loop below can only repaint corners that exist.
            // Each corner is then replaced by a copy with the new colour.
            pack.Build(m);
            for (int i = 0; i < m.Corners.Count; i++)
                m.Corners[i] = m.Corners[i] with { Colour = Dye(m.Corners[i].Colour) };
        },
    };

    /// <summary>Shading only scales a colour, so its direction tells which one it was.</summary>
    private static Vector3 Dye(Vector3 colour)
    {
        // Both colours are brought to length 1, so brightness drops out of the comparison, and the
        // ratio of the lengths puts it back. Orange * .6, for example, has the direction of Orange
        // and a ratio of .6, and becomes Crimson * 1.35 * .6. The first match wins, so two entries
        // of nearly the same direction would hide one another.
        foreach ((Vector3 from, Vector3 to) in s_SkarnColours)
        {
            if (Vector3.Distance(Vector3.Normalize(colour), Vector3.Normalize(from)) < .002f)
                return to * (colour.Length() / from.Length());
        }

        // A colour without a match stays as it is. So does pure black: it has no direction,
        // normalizing it gives NaN, and no comparison with NaN is true.
        return colour;
    }

    /// <summary>
    /// The height is set inside the function, not beside it, so that it applies to whichever
    /// builder the recipe is later run with, before the first shape is drawn.
    /// </summary>
    private static ModelRecipe Pack(string name, Action<MeshBuilder> build) => new("Bundle_" + name, m =>
    {
        m.PaintHeight = .8f;
        build(m);
    })
    { Facing = ModelFacing.Backward };

    private static void OilCan(MeshBuilder m)
    {
        m.Lathe([(.5f, 0), (.52f, .08f), (.5f, .3f), (.5f, .55f), (.46f, .75f), (.16f, 1), (.16f, 1.12f), (0, 1.14f)], 14,
            Dark, Teal, Orange, Teal, LightTeal, Brass, Brass);
        m.Rod(V(.4f, .35f, .2f), V(1, 1.15f, .5f), .12f, Brass, 8, .05f);
        m.Pipe(.055f, Dark, V(-.3f, .85f, -.12f), V(-.75f, .85f, -.3f), V(-.78f, .35f, -.32f), V(-.45f, .2f, -.18f));
        // The drop hangs below the spout's end at (1, 1.15, .5) and above the puddle at (.95, 0,
        // .5), so the three have to be moved together.
        m.Pebble(V(1.04f, .88f, .52f), V(.08f, .13f, .08f), Ink);
        m.Drum(.95f, 0, .5f, .24f, .03f, Ink);
    }

    private static void OilBarrels(MeshBuilder m)
    {
        Barrel(m, .35f, 0, -.2f, 1.25f);
        Barrel(m, -.6f, 0, -.2f, .95f);
        using (m.At(.1f, 0, .75f, 0, .55f))
            OilCan(m);
    }

    private static void OilLoad(MeshBuilder m)
    {
        // Six barrels stand in two rows of three, at x -.62, 0 and .62. At size .72 a barrel is
        // about .62 wide, so neighbours in a row just touch.
        for (int i = 0; i < 6; i++)
            Barrel(m, i % 3 * .62f - .62f, 0, i / 3 * .58f - .29f, .72f);
        // The upper two start at .72, the height of the barrels below, and stand at x -.31 and
        // .31, over the gaps between those.
        foreach (int side in BothSides)
            Barrel(m, side * .31f, .72f, 0, .72f);
    }

    /// <summary>
    /// At size 1 a barrel is 1 high and .86 wide, and both grow with the size. Stacks depend on
    /// this: whoever piles barrels up takes the size as the height of a layer.
    /// </summary>
    public static void Barrel(MeshBuilder m, float x, float y, float z, float size)
    {
        using (m.At(x, y, z, 0, size))
        {
            m.Lathe([(.4f, 0), (.4f, .3f), (.43f, .32f), (.43f, .62f), (.4f, .64f), (.4f, .94f), (.43f, 1), (.36f, 1), (0, .97f)], 14,
                s_OilDrum, Orange, Orange, Orange, s_OilDrum, Steel, Steel, s_OilDrum * 1.3f);
            // The bung starts at .96, lower than the lid, which sinks from 1 at its edge to .97 in
            // the middle, so no gap shows under it.
            m.Drum(.16f, .96f, .1f, .08f, .08f, Brass, 8, .01f);
        }
    }

    /// <summary>
    /// The load draws itself as if it stood on the ground at height 0; the scope lifts it to .52,
    /// the top of the rail. If the rail's height changes, the flag's foot and this scope have to
    /// follow.
    /// </summary>
    private static void Boatload(MeshBuilder m, Action<MeshBuilder> load)
    {
        Vector2[] hull = [V(-1.35f, -.6f), V(-.9f, -.75f), V(.9f, -.75f), V(1.75f, 0), V(.9f, .75f), V(-.9f, .75f), V(-1.35f, .6f)];
        m.Prism(hull, 0, .42f, .04f, Teal, lean: -.1f);
        // The rail reuses the hull's outline, 1.12 times as wide, and starts at .4 while the hull
        // ends at .42, so that they overlap without a seam.
        m.Prism([.. hull.Select(corner => corner * 1.12f)], .4f, .52f, .03f, Cream, Plank, closed: true);
        Flag(m, 1.35f, .5f, 0, 1.3f, Orange, Cream);
        using (m.At(-.1f, .52f, 0))
            load(m);
    }

    /// <summary>A pyramid of metal bars.</summary>
    public static void Bars(MeshBuilder m, int layers, int rows = 1)
    {
        using MeshBuilder.Scope metal = m.Made(Fabric.Iron);
        for (int layer = 0; layer < layers; layer++)
        {
            // Each layer has one bar fewer per row than the one below. With 4 layers and 2 rows
            // that is 8, 6, 4 and 2 bars.
            for (int i = 0; i < (layers - layer) * rows; i++)
            {
                // Dividing by rows gives the place along x, and the remainder gives the row. Four
                // bars side by side lie at -.75, -.25, .25 and .75, and the three above them at
                // -.5, 0 and .5, over the joints.
                float x = (i / rows - (layers - layer - 1) / 2f) * .5f, z = (i % rows - (rows - 1) / 2f) * .66f;
                m.Box(x, layer * .25f, z, .46f, .25f, rows > 1 ? .62f : .9f, s_Bar * (.8f + .2f * Chance(layer, i)), .03f, s_Bar * 1.15f, .05f);
            }
        }
    }

    private static void Bar(MeshBuilder m)
    {
        using (m.At(0, 0, 0, 20))
        using (m.Made(Fabric.Iron))
            m.Box(0, 0, 0, 1, .4f, .5f, s_Bar, .05f, s_Bar * 1.2f, .07f);
    }

    private static void MetalBucket(MeshBuilder m)
    {
        m.Lathe([(.42f, 0), (.5f, .4f), (.52f, .5f), (.56f, .78f), (.6f, .84f), (.52f, .84f), (0, .7f)], 14, Teal, Orange, Teal, Cream, Cream, Dark);
        // The middle bar stands upright and a little nearer to the viewer, while the outer two
        // tilt by 22 degrees to opposite sides. All start at .6, below the dark filling at .7,
        // which hides their lower ends.
        for (int i = 0; i < 3; i++)
        {
            using (m.At(TurnZ(i * 22 - 22) * Move(.24f - i * .24f, .6f, i % 2 * .25f - .1f)))
                m.Box(0, 0, 0, .3f, .75f, .2f, s_Bar, .04f, s_Bar * 1.15f);
        }

        using (m.At(.62f, 0, .6f, 30, .75f))
            Bars(m, 1);
    }

    private static void MetalCart(MeshBuilder m)
    {
        m.Box(0, .3f, 0, 1.6f, .42f, 1.05f, Orange, .04f, Wood, -.08f, closed: true);
        m.Pipe(.045f, Dark, V(.8f, .5f, 0), V(1.3f, .75f, 0), V(1.35f, 1, 0));
        for (int i = 0; i < 4; i++)
        {
            // The remainder and the quotient of i pick the four corners, x -.5 or .5 and z -.58 or
            // .58. The hub's height equals the wheel's radius of .28, so the wheels touch the
            // ground.
            Vector3 hub = V(i % 2 - .5f, .28f, i / 2 * 1.16f - .58f), axle = V(0, 0, .07f);
            m.Rod(hub - axle, hub + axle, .28f, Dark, 12);
            m.Rod(hub - axle * 1.4f, hub + axle * 1.4f, .11f, Cream);
        }

        using (m.At(0, .72f, 0))
            Bars(m, 3);
    }

    private static void IntelNote(MeshBuilder m)
    {
        using (m.At(TurnX(62) * TurnY(-12)))
            File(m, 0, 0, Paper);
        m.Rod(V(.1f, .1f, .45f), V(1, .1f, .1f), .1f, Brass, 10, .16f);
    }

    private static void IntelFiles(MeshBuilder m)
    {
        // A step of .13 is the height of one file: .08 of pages, .04 of cover and .01 of printed
        // lines.
        for (int i = 0; i < 6; i++)
            File(m, i * .13f, Chance(i, 3) * 36 - 18, i % 2 == 0 ? Sand : s_Folder);
    }

    private static void File(MeshBuilder m, float y, float yaw, Vector3 cover)
    {
        using MeshBuilder.Scope paper = m.Made(Fabric.Paint);
        using (m.At(0, y, -.5f, yaw))
        {
            m.Box(.04f, 0, 0, 1.3f, .08f, .94f, Paper, 0, closed: true);
            m.Box(0, .08f, 0, 1.3f, .04f, 1, cover, .01f, closed: true);
            for (int line = 0; line < 3; line++)
                m.Box(-.14f, .12f, line * .2f - .26f, .76f, .01f, .06f, DarkTeal, 0);
            m.Drum(.4f, .12f, .24f, .17f, .04f, Wax, 9, .01f);
        }
    }

    private static void IntelCabinet(MeshBuilder m)
    {
        m.Box(0, 0, 0, 1.1f, 1.75f, .9f, DarkTeal, .05f, Teal);
        for (int i = 0; i < 3; i++)
        {
            // Only the middle drawer is open. The sheets below are placed for it: they start at 1,
            // inside the drawer, whose top is at 1.1, and from z .5 on, just in front of the
            // closed drawer above. Another distance or drawer needs other numbers there.
            float pulled = i == 1 ? .5f : 0;
            m.Box(0, .1f + i * .54f, .2f + pulled, .92f, .46f, .6f, s_Folder, .03f, closed: true);
            m.Box(0, .28f + i * .54f, .52f + pulled, .34f, .1f, .06f, Brass, .02f, closed: true);
        }

        for (int i = 0; i < 4; i++)
            m.Box(i % 2 * .08f - .04f, 1, .52f + i * .11f, .7f, .26f, .04f, i % 2 == 0 ? Paper : Sand, 0);
        using (m.At(-1, 0, .7f, 0, .6f))
            IntelFiles(m);
    }

    private static void Purse(MeshBuilder m)
    {
        using (m.Made(Fabric.Cloth))
        {
            m.Pebble(V(0, .45f, 0), V(.6f, .48f, .56f), Leather * 1.3f, 2.3f, 12, 7);
            m.Lathe([(.24f, .82f), (.2f, .92f), (.2f, 1), (.38f, 1.2f), (0, 1.1f)], 9, Leather, Orange, Leather * 1.4f, Leather * .5f);
        }

        // Three coins lie 120 degrees apart around the mouth of the bag, each .045 higher than the
        // last, so they overlap like a heap rather than a stack.
        for (int i = 0; i < 3; i++)
            Coins(m, Cos(i * 120 + 10) * .13f - .03f, 1.06f + i * .045f, Sin(i * 120 + 10) * .13f - .03f, 1);
        Coins(m, .68f, 0, .5f, 4);
        Coins(m, .2f, 0, .8f, 2);
    }

    private static void CoinBox(MeshBuilder m)
    {
        Crate(m, 0, 0, 0, 1.1f, 0, Plank);
        // The stacks hold 6, 5, 4 and 3 coins, with the two higher ones at the back, where the
        // front ones don't hide them.
        for (int i = 0; i < 4; i++)
            Coins(m, i % 2 * .48f - .24f, .86f, i / 2 * .48f - .24f, 6 - i);
        Coins(m, .55f, 0, .85f, 3);
        Coins(m, -.85f, 0, .3f, 5);
    }

    private static void CoinChest(MeshBuilder m)
    {
        CargoCrates.Chest(m, new CrateLook(3, Hex(0xB5523A), s_Coin, Leather, Crimson));
        // The remainder mixes the heights without chance: the stacks get 2, 5, 3, 6 and 4 coins.
        for (int i = 0; i < 5; i++)
            Coins(m, i * .46f - .92f, 0, .85f + i % 2 * .25f, 2 + i * 3 % 5);
        Coins(m, -1.15f, 0, .2f, 8);
        Coins(m, 0, 1.15f, 0, 3);
    }

    /// <summary>
    /// Draws a stack from y upwards; a count of 0 draws nothing. A coin is .085 high and the step
    /// is .09, so coins don't cut into each other. The shifts along x and z swap the arguments of
    /// Chance, and as i stays below count, the two calls never ask for the same pair.
    /// </summary>
    public static void Coins(MeshBuilder m, float x, float y, float z, int count)
    {
        using MeshBuilder.Scope gold = m.Made(Fabric.Metal);
        for (int i = 0; i < count; i++)
        {
            using (m.At(x + Chance(i, count) * .07f, y + i * .09f, z + Chance(count, i) * .07f))
                Coin(m, isCovered: i < count - 1);
        }
    }

    /// <summary>With a raised rim, and the letter of the currency's icon towards the viewer.</summary>
    private static void Coin(MeshBuilder m, bool isCovered)
    {
        const float TO_VIEWER = 35, OPENING = 50;
        m.Lathe([(.215f, 0), (.23f, .012f), (.23f, .07f), (.215f, .085f), (.185f, .085f), (.175f, .068f), (0, .068f)], 14,
            s_Coin * .8f, s_Coin * .85f, s_Coin, s_Coin * 1.12f, s_Coin * .7f, s_Coin * .9f);
        // The next coin hides this face, so the letter's many corners are spared.
        if (isCovered)
            return;
        // Eleven points, 26 degrees apart, run from 85 to 345 degrees. That leaves a gap of 100
        // degrees, whose middle is at TO_VIEWER.
        IEnumerable<float> letter = Enumerable.Range(0, 11).Select(static i => TO_VIEWER + OPENING + i * (360 - 2 * OPENING) / 10);
        m.Tube(s_Coin * 1.12f, 5, [.. letter.Select(static angle => (Around(angle, .085f, .07f), .024f))]);
    }

    /// <summary>All that some raids bring home: a boot in its puddle, with a fish that has moved in.</summary>
    private static void Boot(MeshBuilder m)
    {
        m.Drum(.12f, 0, 0, .95f, .03f, Hex(0x4FB4CC), 20, .01f);
        m.Box(.2f, .03f, 0, 1, .12f, .5f, Dark, .04f);
        m.Pebble(V(.34f, .3f, 0), V(.4f, .22f, .25f), Orange, 2.5f);
        m.Lathe([(.27f, .12f), (.26f, .5f), (.29f, .98f), (.33f, 1), (.33f, 1.1f), (.26f, 1.1f), (0, .95f)], 14,
            Orange, Orange, Cream, Cream, Cream, Dark);
        // The fish reaches down to .92, just under the boot's dark filling at .95, so it seems to
        // sit inside.
        m.Pebble(V(0, 1.22f, 0), V(.17f, .3f, .15f), LightTeal);
        foreach (int side in BothSides)
        {
            m.Ball(V(side * .11f, 1.38f, .1f), .07f, Cream);
            // The pupil is smaller but set further forward: it reaches z .185 and the white only
            // .17, or it would vanish inside.
            m.Ball(V(side * .11f, 1.39f, .15f), .035f, Ink);
        }
    }

    private static void WelcomeCrate(MeshBuilder m)
    {
        CargoCrates.Chest(m, CargoCrates.Festive);
        foreach (int side in BothSides)
        {
            using (m.At(TurnZ(side * 24) * Move(0, 1.12f, 0)))
                m.Pebble(V(side * .3f, 0, 0), V(.3f, .15f, .16f), Orange);
        }

        // The two loops of the bow meet in the middle, and this knot covers the place.
        m.Ball(V(0, 1.16f, 0), .14f, Warm);
        using (m.At(-1.2f, 0, .3f, -20, .7f))
            Cards(m, Rarity.Rare, 2);
        Coins(m, .55f, 0, .9f, 3);
        Coins(m, .1f, 0, 1, 1);
    }

    /// <summary>An open tray, which the store shows and which also serves as a crate: its handle swings back like a lid, and the flasks rise.</summary>
    public static void Toolbox(MeshBuilder m)
    {
        // The lid and the flasks are joints inside the box's joint, so they follow it and can
        // still move on their own. The names and this nesting are what an animation has to match.
        using (m.Joint("bn_box01"))
        {
            Tray(m);
            Hammer(m);
            using (m.Joint("bn_lid01", V(0, HINGE, 0)))
                Handle(m);
            using (m.Joint("bn_cards01"))
                Flasks(m, .16f);
        }
    }

    /// <summary>It passes outside the tray on its way back.</summary>
    private static void Handle(MeshBuilder m)
    {
        // The legs stand at .95 and are .06 thick to each side, which leaves .01 to the tray's
        // band at .88. The pins run from .84 to 1.04, through the legs and into the band.
        m.Pipe(.06f, Wood, V(-.95f, HINGE - .08f, 0), V(-.95f, 1.2f, 0), V(-.78f, 1.42f, 0), V(.78f, 1.42f, 0), V(.95f, 1.2f, 0), V(.95f, HINGE - .08f, 0));
        foreach (int side in BothSides)
            m.Rod(V(side * .84f, HINGE, 0), V(side * 1.04f, HINGE, 0), .09f, Steel, 10);
    }

    /// <summary>Held to the front by two straps.</summary>
    private static void Hammer(MeshBuilder m)
    {
        m.Rod(V(-.68f, .2f, .56f), V(.5f, .2f, .56f), .055f, Plank * 1.1f, 8);
        m.Box(.56f, .06f, .57f, .18f, .28f, .17f, Steel * 1.2f, .03f, closed: true);
        // The straps reach from z .475 to .625. So they enclose the shaft, which lies between .505
        // and .615, and sink slightly into the tray's wall, which ends at .48.
        foreach (float x in (ReadOnlySpan<float>)[-.42f, .1f])
            m.Box(x, .12f, .55f, .1f, .16f, .15f, DarkTeal, .02f, closed: true);
    }

    private static void Tray(MeshBuilder m)
    {
        foreach (int side in BothSides)
        {
            m.Box(0, 0, side * .44f, 1.7f, TRAY_HEIGHT, .08f, Orange, .02f, closed: true);
            m.Box(side * .81f, 0, 0, .08f, TRAY_HEIGHT, .82f, Orange, .02f, closed: true);
            m.Box(0, .38f, side * .46f, 1.76f, .1f, .08f, Cream, .02f, closed: true);
            m.Box(side * .84f, .38f, 0, .08f, .1f, .9f, Cream, .02f, closed: true);
        }

        m.Box(0, .02f, 0, 1.6f, .05f, .84f, Orange * .6f, 0, closed: true);
    }

    private static void Flasks(MeshBuilder m, float y)
    {
        Flask(m, -.585f, y, 0, Teal);
        Flask(m, -.075f, y, 0, ItemModels.ColourOf(Rarity.Rare));
        Flask(m, .435f, y, 0, ItemModels.ColourOf(Rarity.Epic));
    }

    private static void Medals(MeshBuilder m)
    {
        m.Pebble(V(0, .1f, 0), V(1, .2f, .75f), Crimson * 1.3f, 3.2f, 16, 6);
        foreach (int side in BothSides)
        {
            // The cast gives the two method groups a common delegate type, so that the chosen one
            // can be called at once.
            using (m.At(side * .44f, .2f, side * .1f, 0, .62f))
                (side < 0 ? (Action<MeshBuilder>)Buttons.Tin : Buttons.Brass)(m);
        }
    }

    private static void Pennants(MeshBuilder m)
    {
        Cask(m, 0, 0, 0, Plank, 1.6f);
        for (int i = 0; i < 3; i++)
        {
            // The poles share a foot inside the cask and spread to x -.5, -.1 and .3; the middle
            // one is .35 higher, which keeps the pennants apart.
            Vector3 top = V(i * .4f - .5f, 1.4f + i % 2 * .35f, i * .1f);
            m.Rod(V(0, .6f, 0), top, .025f, Cream);
            Pennant(m, top, .7f, i == 1 ? Orange : ItemModels.ColourOf(Rarity.Epic));
        }
    }

    private static void Cards(MeshBuilder m, Rarity rarity, int count)
    {
        using (m.At(0, 0, 0, -22))
            Surprises.Cards(m, ItemModels.ColourOf(rarity), count);
    }

    private static void Flask(MeshBuilder m, float x, float y, float z, Vector3 colour)
    {
        using (m.At(x, y, z, 0, .54f))
            SpeedUps.Flask(m, colour);
    }
}
