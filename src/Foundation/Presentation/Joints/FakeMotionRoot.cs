using Ironvale.Game.Core;

namespace Ironvale.Game;

/// <summary>Marks the motion root of a model that has no root joint, and keeps it level.</summary>
public sealed class FakeMotionRoot : Behaviour
{
    public override int Order => -200;

    protected override void WhenCreated() => Level();

    protected override void AfterFrame() => Level();

    private void Level() => Transform.Rotation = Util.XZRotation(Transform.Rotation);
}
