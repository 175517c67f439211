namespace Ironvale.Game.Island;

/// <summary>Birds that circle over a place, mostly gliding.</summary>
public sealed class Flock : Behaviour
{
    private static readonly NameHash s_Glide = "Idle", s_Flap = "Move";

    private readonly List<Bird> m_Birds = [];

    [Authored] private Template? m_Model;
    [Authored] private int m_Count = 3;

    /// <summary>Radius and height of their circles, in metres.</summary>
    [Authored] private float m_Radius = 7;
    [Authored] private float m_Height = 5;

    /// <summary>Metres per second.</summary>
    [Authored] private float m_Speed = 2.4f;

    protected override void WhenStarted()
    {
        for (int i = 0; i < m_Count; i++)
        {
            SceneObject made = World.Copy(m_Model!, Transform);
            m_Birds.Add(new Bird(made.Transform, made.Get<Animator>()!, m_Radius * (.7f + .3f * i), i * 2.1f));
        }
    }

    protected override void EachFrame()
    {
        foreach (Bird bird in m_Birds)
            Fly(bird);
    }

    private void Fly(Bird bird)
    {
        double climb = Time.Now * .35 + bird.Phase * 3;
        float turn = (float)Math.IEEERemainder(Time.Now * m_Speed / bird.Radius + bird.Phase, Math.Tau), rise = (float)Math.Sin(climb);
        (float sine, float cosine) = MathF.SinCos(turn);
        bird.Body.LocalPosition = new Vector3(cosine * bird.Radius, m_Height + rise, sine * bird.Radius * .7f);
        bird.Body.LocalRotation = Maths.Look(new Vector3(-sine, rise * .1f, cosine * .7f), Vector3.UnitY) * Maths.Euler(0, 0, 22);

        // They flap while they climb.
        bool flaps = Math.Cos(climb) > .25;
        if (flaps == bird.Flaps)
            return;
        bird.Flaps = flaps;
        bird.Animator.Set(flaps ? s_Flap : s_Glide);
    }

    private sealed record Bird(Transform Body, Animator Animator, float Radius, float Phase)
    {
        public bool Flaps { get; set; }
    }
}
