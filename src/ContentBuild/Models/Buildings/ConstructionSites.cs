/*
 * Builds scaffolds for square footprints of one to six cells, in one style for each faction. Both
 * styles derive half the side and the height from the number of cells, put Scaffold on the frame
 * joint and Cover on its own joint, and stop there for a single cell. Larger sites add Hoist,
 * goods and Hammer; the hoist's post and the goods go back to the frame joint with On, so that
 * joint has to be opened first. Coordinates stay those of the whole model inside each joint.
 */
using static Ironvale.ContentBuild.Models.Buildings.IronvaleParts;
using static Ironvale.ContentBuild.Models.Buildings.SkarnParts;
using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Buildings;

/// <summary>
/// Scaffolds for each footprint and faction, such as <c>Site_Ironvale_3_Model01</c>. The frame grows on <c>bn_frame01</c>, the cover falls
/// from <c>bn_cover01</c>, the hoist rotates on <c>bn_crane01</c> and a hammer swings on <c>bn_hammer01</c>.
/// </summary>
internal sealed class ConstructionSites : IModelSource
{
    private const int LARGEST = 6;

    /// <summary>
    /// Six sizes for two factions give twelve recipes. The settings they share are added at the
    /// end, so a new faction needs just a name, a builder and an animator.
    /// </summary>
    public IEnumerable<ModelRecipe> Models =>
        from cells in Enumerable.Range(1, LARGEST)
        from recipe in new[]
        {
            new ModelRecipe($"Site_Ironvale_{cells}_Model01", m => Ironvale(m, cells)) { Animator = $"Site_Ironvale_{cells}" },
            new ModelRecipe($"Site_Skarn_{cells}_Model01", m => Skarn(m, cells)) { Animator = $"Site_Skarn_{cells}" },
        }
        select recipe with { Facing = ModelFacing.Backward, NeverTurns = true };

    /// <summary>
    /// One cell gives 1.08 and six give 2.98.
    /// </summary>
    private static float HeightOf(int cells) => .70f + cells * .38f;

    /// <summary>Poles, ropes, a cover sheet and tea.</summary>
    private static void Ironvale(MeshBuilder m, int cells)
    {
        // Half the side of the footprint, .46 for one cell and 2.76 for six; the poles stand on
        // this line.
        float edge = cells * .46f, height = HeightOf(cells);
        m.PaintHeight = height;
        using (m.Joint("bn_frame01"))
        {
            Scaffold(m, edge, height, Plank, Wood);
            if (cells > 1)
                Ladder(m, V(-edge - .12f, 0, edge * .2f), V(-edge, height * .62f, edge * .2f));
        }

        // The pivot is the top of the frame, while the sheet itself is measured from the ground.
        using (m.Joint("bn_cover01", V(0, height, 0)))
            Cover(m, edge * .80f, height * .88f, Sailcloth, Orange);
        // A single cell has no room for more, so its model lacks bn_crane01 and bn_hammer01.
        if (cells < 2)
            return;

        Hoist(m, V(edge, 0, edge), height * 1.35f, Orange, Teal);
        using (m.On("bn_frame01"))
        {
            Crate(m, -edge * .45f, 0, edge + .05f, .36f, 12, Plank);
            Cask(m, edge * .25f, 0, edge + .05f, Teal);
        }

        // The grip lies .30 to the right of the crate's middle, at the same depth.
        Hammer(m, V(-edge * .45f + .30f, .30f, edge + .05f), Wood, Dark);
    }

    /// <summary>A grid of posts behind a printed sheet that shows the finished office.</summary>
    private static void Skarn(MeshBuilder m, int cells)
    {
        float edge = cells * .46f, height = HeightOf(cells);
        m.PaintHeight = height;
        using (m.Joint("bn_frame01"))
            Scaffold(m, edge, height, LightSlate, Crimson);
        using (m.Joint("bn_cover01", V(0, height, 0)))
        {
            Cover(m, edge * .80f, height * .88f, Slate, LightSlate);
            // The cover is edge * .80 deep to the front, so the picture and the chevron lie on the
            // face of the sheet.
            m.Pane(0, height * .55f, edge * .80f, edge * .9f, .05f, .03f, Ice, .8f);
            Chevron(m, 0, height * .34f, edge * .80f, edge * .34f, Bone);
        }

        if (cells < 2)
            return;

        Hoist(m, V(edge, 0, edge), height * 1.35f, Crimson, Gunmetal * 1.7f);
        using (m.On("bn_frame01"))
        {
            FileBox(m, -edge * .45f, 0, edge + .05f, .36f, 0, LightSlate);
            FileBox(m, edge * .25f, 0, edge + .05f, .36f, 0, Crimson);
        }

        Hammer(m, V(-edge * .45f + .30f, .30f, edge + .05f), LightSlate, Crimson);
    }

    private static void Scaffold(MeshBuilder m, float edge, float height, Vector3 post, Vector3 rail)
    {
        // Poles thicken with the site, from about .041 for one cell to .119 for six.
        float thick = .035f + edge * .014f;
        for (int i = 0; i < 4; i++)
        {
            // Each quarter turn builds one side with a single corner post, a middle post, two
            // rails and a brace, so four turns close the square without doubling a corner.
            using (m.At(0, 0, 0, i * 90))
            {
                m.Rod(V(edge, 0, edge), V(edge, height, edge), thick * 1.3f, post, 4, bevel: 0);
                m.Rod(V(0, 0, edge), V(0, height * .95f, edge), thick * 1.1f, post, 4, bevel: 0);
                foreach (float share in (ReadOnlySpan<float>)[.48f, .92f])
                    m.Rod(V(-edge, height * share, edge), V(edge, height * share, edge), thick, rail, 4, bevel: 0);
                m.Rod(V(-edge, height * .04f, edge), V(0, height * .48f, edge), thick * .8f, rail, 4, bevel: 0);
            }
        }
    }

    /// <summary>A tied-down sheet with one corner higher than the others.</summary>
    private static void Cover(MeshBuilder m, float edge, float height, Vector3 colour, Vector3 patch)
    {
        // The main block ends at .58 of the height. The smaller one starts at .54, inside it, and
        // rises to the full height off centre, which gives the raised corner.
        m.Prism(Outline.Rectangle(edge * 2, edge * 2, edge * .3f), height * .06f, height * .58f, height * .10f, colour, colour * 1.04f, edge * .08f);
        using (m.At(-edge * .22f, height * .54f, -edge * .18f))
            m.Prism(Outline.Rectangle(edge * 1.25f, edge * 1.15f, edge * .2f), 0, height * .46f, height * .10f, colour * .96f, colour * 1.02f, edge * .14f);
        using (m.At(edge * .46f, height * .57f, edge * .40f, 12))
            m.Box(0, 0, 0, edge * .55f, .03f, edge * .50f, patch, 0);
        // Slightly wider than the sheet, so that the band shows all around.
        m.Prism(Outline.Rectangle(edge * 2.04f, edge * 2.04f, edge * .3f), height * .28f, height * .33f, 0, patch * .9f);
    }

    /// <summary>
    /// Post and arm are on different joints: the post grows with the frame, while the arm, line and
    /// load rotate about the top of the post.
    /// </summary>
    private static void Hoist(MeshBuilder m, Vector3 foot, float height, Vector3 arm, Vector3 post)
    {
        using (m.On("bn_frame01"))
            m.Rod(foot, foot + V(0, height, 0), .05f + height * .014f, post, 6);
        using (m.Joint("bn_crane01", foot + V(0, height, 0)))
        {
            Vector3 end = foot + V(-height * .62f, height * 1.06f, -height * .10f);
            // The arm starts .22 behind the post and climbs from .97 to 1.06 of the height, so it
            // passes across the pivot.
            m.Rod(foot + V(.22f, height * .97f, .04f), end, .035f + height * .014f, arm, 5);
            m.Rod(end, end - V(0, height * .42f, 0), .012f, Dark, 4, bevel: 0);
            // A box is placed by its lower side, so its height of .22 is subtracted to hang its
            // top at the end of the line.
            m.Box(end.X, end.Y - height * .42f - .22f, end.Z, .30f, .22f, .24f, arm, .02f, closed: true);
        }
    }

    private static void Hammer(MeshBuilder m, Vector3 grip, Vector3 handle, Vector3 head)
    {
        // The pivot is the hand's end of the handle, which makes the head, a third of a unit
        // above, swing in an arc.
        using (m.Joint("bn_hammer01", grip))
        {
            m.Rod(grip, grip + V(-.05f, .34f, 0), .022f, handle, 5);
            m.Rod(grip + V(-.15f, .33f, 0), grip + V(.06f, .36f, 0), .055f, head, 6);
        }
    }
}
