using static Ironvale.ContentBuild.Models.Palette;
using static Ironvale.Engine.ModelMaths;

namespace Ironvale.ContentBuild.Models.Effects;

/// <summary>What winds around those whom Ironvale's spells hold or help, whose radius is 1 m.</summary>
internal sealed class IronvaleWhirls : IModelSource
{
    private static readonly Vector3 s_Foam = Hex(0xFFFFFF), s_Gold = Hex(0xFFAE14), s_Amber = Hex(0xFF6A08), s_Board = Hex(0xB4702C);

    public IEnumerable<ModelRecipe> Models =>
    [
        new("FX_PaperWhirl", Paper),
        new("FX_WaterCollar", Water),
        new("FX_NoteRound", Notes),
        new("FX_SoupSwirl", Soup),
        new("FX_MistScarf", Mist),
        new("FX_CrateWreck", Crate),
    ];

    /// <summary>Endless paper with printed lines.</summary>
    private static void Paper(MeshBuilder m)
    {
        foreach (int side in BothSides)
            new Spiral(side * 90, 330, .98f, .78f, .1f, 1.2f).Wind(m, .22f, 3, SpellMatter.Print);
    }

    /// <summary>Two breakers that chase each other. Their heads fall forwards, and their crests outwards.</summary>
    private static void Water(MeshBuilder m)
    {
        const int STEPS = 20;
        Vector3[] colors = [Hex(0x1464D4), Hex(0x2CA0F4), s_Foam, Hex(0xC4ECFF)];
        foreach (int side in BothSides)
        {
            for (int i = 0; i < STEPS; i++)
            {
                Vector3[] from = Section(i), to = Section(i + 1);
                for (int band = 0; band < colors.Length; band++)
                    m.Sheet(from[band], to[band], to[band + 1], from[band + 1], colors[band], colors[band]);
            }

            Vector3[] Section(int step)
            {
                float t = (float)step / STEPS, height = (.1f + 1.1f * t * t) * MathF.Min(1, (1 - t) * 5 + .25f), foam = height * (1 + .07f * (step % 2));
                return [On(1.08f, 0), On(1.1f, height * .4f), On(1.02f, height * .72f), On(.98f, foam), On(1.02f + height * .12f, foam * .86f)];

                Vector3 On(float radius, float y)
                {
                    float turn = side * 90 + t * 190 + y * y * 40 * t;
                    return V(Cos(turn) * radius, y, Sin(turn) * radius);
                }
            }
        }
    }

    /// <summary>A staff with two notes that are joined, and a single one.</summary>
    private static void Notes(MeshBuilder m)
    {
        new Spiral(0, 330, 1.05f, 1.05f, .4f, .9f).Wind(m, .17f, static _ => s_Amber);
        using (m.At(Around(60, 1.16f, .62f), 30))
        {
            Note(m, -.34f);
            Note(m, .34f);
            m.Box(.2f, .86f, 0, .84f, .24f, .16f, s_Gold, 0, closed: true);
        }

        using (m.At(Around(240, 1.16f, .8f), 210))
        {
            Note(m, 0);
            m.Rod(V(.2f, .98f, 0), V(.62f, .56f, 0), .15f, s_Gold, 5, .05f, 0);
        }
    }

    private static void Note(MeshBuilder m, float x)
    {
        m.Ball(V(x, 0, 0), .29f, s_Gold, 8, 6);
        m.Rod(V(x + .22f, 0, 0), V(x + .22f, 1.05f, 0), .08f, s_Gold, 5, bevel: 0);
    }

    /// <summary>Steam that curls up beside a figure in thin wisps, none of which goes around it.</summary>
    private static void Soup(MeshBuilder m)
    {
        const int WISPS = 4;
        for (int i = 0; i < WISPS; i++)
        {
            float turn = i * 360f / WISPS, height = 1.1f + i % 2 * .4f;
            Wisp(m, t => Around(turn + Sin(t * 300) * 5, 1.1f, t * height), .055f, i % 2 == 0 ? s_Foam : Hex(0xA8F070));
        }
    }

    /// <summary>Small clouds in a row, each smaller than the one before.</summary>
    private static void Mist(MeshBuilder m)
    {
        const int COUNT = 9;
        var way = new Spiral(0, 250, 1.08f, 1, .7f, .3f);
        using MeshBuilder.Scope soft = m.Rounded();
        for (int i = 0; i < COUNT; i++)
            m.Ball(way.At((float)i / COUNT), (i % 2 == 0 ? .46f : .36f) * (1 - .075f * i), i % 2 == 0 ? s_Foam : Hex(0xC8E4F8), 8, 6);
    }

    /// <summary>What a crate leaves around a gun that it came down on: its frame, some torn boards, and the cords of its parachute.</summary>
    private static void Crate(MeshBuilder m)
    {
        for (int i = 0; i < 4; i++)
        {
            using MeshBuilder.Scope wall = m.At(TurnX(-6) * Move(0, 0, 1.02f) * TurnY(i * 90));
            float torn = i % 2 * .3f;
            m.Box(1, 0, 0, .2f, .95f - torn, .2f, s_Board * .7f, 0, closed: true);
            m.Box(-torn, .08f, .03f, 1.8f - torn, .26f, .1f, s_Board, 0, closed: true);
            using (m.At(TurnZ(i * 7 - 12) * Move(torn, .5f, .05f)))
                m.Box(0, 0, 0, 1.75f - torn, .24f, .1f, s_Board * 1.15f, 0, closed: true);
        }

        foreach (int side in BothSides)
            Wisp(m, new Spiral(side * 90, 350, 1.24f, 1.2f, .5f + side * .3f, .5f - side * .2f).At, .06f, Hex(0xFFF0D0));
    }

    /// <summary>Thin at both ends.</summary>
    private static void Wisp(MeshBuilder m, Func<float, Vector3> way, float radius, Vector3 color)
    {
        const int STEPS = 18;
        m.Tube(color, 6, [.. Enumerable.Range(0, STEPS + 1).Select(step =>
            (way((float)step / STEPS), radius * (.06f + .94f * MathF.Sin(MathF.PI * step / STEPS))))]);
    }
}
