namespace Ironvale.Game.Tests;

public sealed class LookTests : GameTest
{
    [Fact]
    public void Power_restores_the_first_colours_however_often_it_failed()
    {
        SceneObject lamp = MakeShape(new Material("Engine/Plain"));
        lamp.Add<Animator>();
        Material material = lamp.Get<MeshRenderer>()!.Material!;
        material.SetColor("_Color", new Color(.8f, .6f, .4f));
        for (int i = 0; i < 2; i++)
            ShaderAnimationBehaviour.UnPower(lamp, new Color(.5f, .5f, .5f), Color.Black, overrideAlpha: true, pulseAmount: 0);
        Assert.Equal(new Color(.4f, .3f, .2f), material.GetColor("_Color"));
        ShaderAnimationBehaviour.Power(lamp);
        Assert.Equal(new Color(.8f, .6f, .4f), material.GetColor("_Color"));
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void Scenery_becomes_one_mesh_for_each_material(bool singleBatch, int expected)
    {
        Material stone = new("Engine/Plain"), wood = new("Engine/Plain");
        SceneObject[] shapes = [MakeShape(stone), MakeShape(wood), MakeShape(stone)];
        shapes[2].Transform.Position = new Vector3(7, 0, 0);
        foreach (SceneObject shape in shapes)
            MeshBatcher.AddToBatch(shape, includeInactive: false);
        Mesh[] made = MeshBatcher.CombineBatch(null, singleBatch, MeshBatcher.ActionOnEnd.Disable);
        Assert.Equal(expected, made.Length);
        Assert.Equal(9, made.Sum(static mesh => mesh.Vertices.Length));
        Assert.Equal(8, made.Max(static mesh => mesh.Bounds.Max.X));
        Assert.All(shapes, static shape => Assert.False(shape.Get<MeshRenderer>()!.Enabled));
    }

    private static SceneObject MakeShape(Material material)
    {
        SceneObject made = World.Create("Shape");
        Mesh mesh = made.Add<MeshFilter>().Own;
        mesh.Vertices = [Vector3.Zero, Vector3.UnitY, Vector3.UnitX];
        mesh.SetTriangles([0, 1, 2]);
        mesh.Upload();
        made.Add<MeshRenderer>().SharedMaterial = material;
        return made;
    }
}
