namespace Ironvale.Game;

/// <summary>The heap of faceted puffs over one hexagon, whose middle is its origin. Those over neighbours run into each other.</summary>
internal static class MapCloud
{
    /// <summary>The puffs around the middle one, and those that have come loose.</summary>
    private const int RING = 5, WISPS = 2;

    /// <summary>How much longer and flatter than a puff a loose one is.</summary>
    private const float WISP_LENGTH = 1.6f;

    /// <summary>Its middle above the sea. The camera's angle shifts what is high to the north, so it lies further south.</summary>
    private const float HEIGHT = 1.5f, SOUTHWARDS = .6f;

    public static Mesh Make(Hex cell, Model puff)
    {
        var merger = new MeshMerger();
        var random = new Random(cell.Column * 173 + cell.Row * 31);
        Add(new Vector2(random.NextSingle() - .5f, random.NextSingle() - .5f) * .7f, .85f + .5f * random.NextSingle(), .3f);
        for (int i = 0; i < RING; i++)
        {
            Vector3 way = ModelMaths.Around(i * 360f / RING + random.NextSingle() * 30, 1);
            Add(new Vector2(way.X, way.Z) * (.78f + .2f * random.NextSingle()), .5f + .45f * random.NextSingle(), .2f * random.NextSingle());
        }

        for (int i = 0; i < WISPS; i++)
        {
            Vector3 way = ModelMaths.Around(random.NextSingle() * 360, 1.45f + .35f * random.NextSingle());
            Add(new Vector2(way.X, way.Z), .2f + .12f * random.NextSingle(), -.1f, WISP_LENGTH);
        }

        return merger.Make("Cloud");

        void Add(Vector2 offset, float size, float up, float length = 1) => merger.Add(
            puff.Whole,
            ModelMaths.TurnY(random.NextSingle() * 360) * Matrix4x4.CreateScale(size * length, size / length, size)
            * ModelMaths.Move(offset.X, HEIGHT + up, offset.Y - HEIGHT * SOUTHWARDS),
            new Vector2(random.NextSingle(), random.NextSingle()));
    }
}
