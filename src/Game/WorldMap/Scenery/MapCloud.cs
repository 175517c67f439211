namespace Ironvale.Game;

/// <summary>
/// The bank of cloud over one hexagon, whose middle is its origin: a broad flat foot with a few domes on it. Those over neighbours run into each
/// other.
/// </summary>
internal static class MapCloud
{
    /// <summary>The puffs of the foot, the domes on it, and wisps that have come loose.</summary>
    private const int FOOT = 6, DOMES = 3, WISPS = 2;

    /// <summary>How much longer than deep the puffs of the foot and the wisps are. They are as much flatter.</summary>
    private const float FOOT_LENGTH = 1.3f, WISP_LENGTH = 1.9f;

    /// <summary>Winds have drawn them out to the east.</summary>
    private const float MOST_TURN = 25;

    /// <summary>Its middle above the sea. The camera's angle shifts what is high to the north, so it lies further south.</summary>
    private const float HEIGHT = 1.5f, SOUTHWARDS = .6f;

    public static Mesh Make(Hex cell, Model puff)
    {
        var merger = new MeshMerger();
        var random = new Random(cell.Column * 173 + cell.Row * 31);
        Add(Vector2.Zero, .95f, -.05f, FOOT_LENGTH);
        AddRing(FOOT, .78f, .5f, -.12f, FOOT_LENGTH);
        AddRing(DOMES, .42f, .42f, .26f, 1);
        AddRing(WISPS, 1.45f, .17f, -.2f, WISP_LENGTH);
        return merger.Make("Cloud");

        void AddRing(int count, float radius, float size, float up, float length)
        {
            float start = random.NextSingle() * 360;
            for (int i = 0; i < count; i++)
            {
                Vector3 way = ModelMaths.Around(start + (i + .6f * random.NextSingle()) * 360 / count, radius * (1 + .25f * random.NextSingle()));
                Add(new Vector2(way.X, way.Z), size * (1 + .5f * random.NextSingle()), up, length);
            }
        }

        void Add(Vector2 offset, float size, float up, float length) => merger.Add(
            puff.Whole,
            ModelMaths.TurnY(random.NextSingle() * 360) * Matrix4x4.CreateScale(size * length, size / length, size)
            * ModelMaths.TurnY((random.NextSingle() * 2 - 1) * MOST_TURN) * ModelMaths.Move(offset.X, HEIGHT + up, offset.Y - HEIGHT * SOUTHWARDS),
            new Vector2(random.NextSingle(), random.NextSingle()));
    }
}
