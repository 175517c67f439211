/*
 * Checks that a baked model survives being written to bytes and read back, and that damaged bytes
 * lead to InvalidDataException at worst. MakeModel supplies both tests with a model that uses
 * livery, glow, a second joint and two simplified levels, so that these are written too.
 */
using System.Numerics;

namespace Ironvale.Engine.Tests;

public class ModelFileTests
{
    private static Model MakeModel()
    {
        MeshBuilder built = new(1, "spine");
        built.Drum(0, 0, 0, 1, 2, new Vector3(.2f, .4f, .6f));
        using (built.Livery(.4f))
            built.Box(0, 2, 0, .5f, .5f, .5f, Vector3.One);
        using (built.Joint("lamp", new Vector3(0, 2, 0)))
        using (built.Glowing(.8f))
            built.Ball(new Vector3(0, 2.2f, 0), .3f, Vector3.One);
        return ModelBaker.Bake("Lamp", built, ModelFacing.Backward, Vector3.Normalize(new Vector3(-.4f, .8f, .5f)), 20, 5);
    }

    [Fact]
    public void A_model_round_trips()
    {
        Model before = MakeModel(), after = ModelFile.Read(ModelFile.Write(before));

        Assert.Equal(before.Name, after.Name);
        Assert.Equal(before.Joints, after.Joints);
        Assert.Equal(before.Glows, after.Glows);
        Assert.Equal(before.Whole.Triangles(), after.Whole.Triangles());
        Assert.Equal(before.Drawn.Triangles(), after.Drawn.Triangles());
        // Zip stops at the shorter list, so the count asserted after the loop is what reveals a
        // lost level.
        foreach ((MeshLevel written, MeshLevel read) in before.Whole.Levels.Zip(after.Whole.Levels))
        {
            Assert.Equal(written.Resolution, read.Resolution);
            Assert.Equal(written.Triangles, read.Triangles);
        }

        Assert.Equal(2, after.Whole.Levels.Count);
        for (int i = 0; i < before.Whole.Vertices.Length; i++)
        {
            // Vertex data is compared within tolerances, as the format may round it, whereas
            // names, joints and triangles above must match exactly.
            Assert.True(Vector3.Distance(before.Whole.Vertices[i], after.Whole.Vertices[i]) < .001f);
            Assert.True(Vector3.Distance(before.Whole.Normals[i], after.Whole.Normals[i]) < .02f);
            Assert.True(Vector4.Distance(before.Whole.Colors[i], after.Whole.Colors[i]) < .01f);
            Assert.True(Vector2.Distance(before.Whole.Uv[i], after.Whole.Uv[i]) < .01f);
            Assert.True(Vector2.Distance(before.Whole.Uv2[i], after.Whole.Uv2[i]) < .01f);
        }
    }

    [Fact]
    public void Corrupt_bytes_are_rejected_or_harmless()
    {
        byte[] good = ModelFile.Write(MakeModel());
        for (int length = 0; length < good.Length; length += 97)
            Assert.Throws<InvalidDataException>(() => ModelFile.Read(good[..length]));

        // The fixed seed repeats the same damage in every run.
        var random = new Random(7);
        for (int i = 0; i < 2000; i++)
        {
            byte[] bad = [.. good];
            // Even rounds hit the first 200 bytes, which a random place in the file would seldom
            // do. Every round starts from an intact copy, so at most one byte differs; the new
            // value may equal the old one.
            bad[random.Next(i % 2 == 0 ? 200 : bad.Length)] = (byte)random.Next(256);
            // Reading without an exception is accepted, since a changed byte can still be valid
            // data. IsType demands the exact type, so a derived or any other exception fails.
            if (Record.Exception(() => ModelFile.Read(bad)) is { } error)
                Assert.IsType<InvalidDataException>(error);
        }
    }
}
