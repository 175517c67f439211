using Ironvale.Game.Island;

namespace Ironvale.Game;

/// <summary>
/// Paints the clouds of the map, side by side: domes on a flat foot, seen from the south. For each point, it holds how light it is (red), and how much
/// it covers (green).
/// </summary>
internal static class CloudPaint
{
    public const int FORMS = 4;

    /// <summary>The height of a cloud's picture, as a share of its width.</summary>
    public const float SHAPE = HEIGHT / (float)WIDTH;

    private const int WIDTH = 256, HEIGHT = 160, HEAPS = 9;

    /// <summary>Where the foot begins below the middle, in half widths, and how softly.</summary>
    private const float FOOT = -.33f, SOFT_FOOT = .2f;

    /// <summary>The depth within the outline from which a cloud covers all.</summary>
    private const float SOFT_EDGE = .2f;

    public static Texture Paint()
    {
        var texture = new Texture(WIDTH * FORMS, HEIGHT, name: "Map clouds") { Filter = TextureFilter.Mipmaps };
        Billows[] forms = [.. Enumerable.Range(0, FORMS).Select(MakeForm)];
        Parallel.For(0, HEIGHT, y =>
        {
            for (int x = 0; x < WIDTH * FORMS; x++)
            {
                int form = x / WIDTH;
                (float light, float cover) = At(forms[form], form, new Vector2((x % WIDTH + .5f) * 2 / WIDTH - 1, (y + .5f) * 2 / WIDTH - SHAPE));
                texture.SetPixel(x, y, new Color(light, cover, 0));
            }
        });
        return texture;
    }

    private static (float Light, float Cover) At(Billows cloud, int form, Vector2 point)
    {
        Vector2 frayed = point + Fray(5, 3) * .1f + Fray(16, 2) * .045f;
        (float light, float depth, _) = cloud.At(frayed, Vector3.Normalize(new Vector3(point.X * .5f, (point.Y + .05f) * 1.9f, .75f)));
        float foot = FOOT + .05f * (Noise.Clouds(point.X * 6 + form * 5, 3, 2) - .5f);
        float margin = Maths.Smooth(1, .9f, MathF.Abs(point.X)) * Maths.Smooth(SHAPE, SHAPE - .04f, MathF.Abs(point.Y));
        return (
            light * (.82f + .18f * Maths.Smooth(foot, foot + .3f, point.Y)),
            margin * Maths.Smooth(0, SOFT_EDGE, depth) * Maths.Smooth(foot, foot + SOFT_FOOT, point.Y));

        Vector2 Fray(float grain, int layers)
        {
            Vector2 place = point * grain + new Vector2(form * 9, 0);
            return new Vector2(Noise.Clouds(place.X, place.Y, layers), Noise.Clouds(place.X + 40, place.Y + 50, layers)) - new Vector2(.5f);
        }
    }

    /// <summary>A row of heaps with domes on them, highest at one place, and small buds on all of these.</summary>
    private static Billows MakeForm(int form)
    {
        var cloud = new Billows(new Vector3(-.45f, .75f, .5f), melt: .08f, crease: .05f);
        float peak = .5f * (ModelMaths.Chance(form, 1) - .5f), rise = .8f + .35f * ModelMaths.Chance(form, 2);
        for (int i = 0; i < HEAPS; i++)
        {
            float along = (i + .5f) / HEAPS * 2 - 1, away = MathF.Abs(along - peak), hump = MathF.Sqrt(1 - along * along * .92f) * (1 - .5f * away);
            float radius = (.15f + .2f * hump) * (.85f + .3f * ModelMaths.Chance(i, form + 3));
            Add(new Vector3(along * .72f, radius * .75f - .3f, hump * .1f), radius, i);
            if (away > .62f)
                continue;
            float dome = radius * (.7f + .35f * ModelMaths.Chance(i, form + 9)) * rise;
            Add(new Vector3(along * .6f, radius * 1.25f + dome * .35f * rise - .28f, -.05f), dome, i + HEAPS);
        }

        return cloud;

        void Add(Vector3 middle, float radius, int seed)
        {
            cloud.Add(middle, radius);
            for (int bud = 0; bud < 2; bud++)
            {
                (float up, float aside) = MathF.SinCos(ModelMaths.Chance(seed * 7 + bud, form + 20) * MathF.PI);
                float size = radius * (.3f + .25f * ModelMaths.Chance(seed * 3 + bud, form + 30));
                cloud.Add(middle + new Vector3(aside * .8f, up * .75f, .25f) * radius, size);
            }
        }
    }
}
