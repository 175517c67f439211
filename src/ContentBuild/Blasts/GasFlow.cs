namespace Ironvale.ContentBuild.Blasts;

/// <summary>
/// The gas of a blast: what burns expands, hot gas rises, and both roll it into vortices. Only sums, products and roots are used, so that all machines
/// get the same.
/// </summary>
internal sealed class GasFlow
{
    /// <summary>How often the pressure is balanced in each step, and how far it goes each time; more than 1 gets there sooner.</summary>
    private const int BALANCING = 24;
    private const float STRIDE = 1.7f;

    /// <summary>How much of their speed cells take from their neighbours in each step.</summary>
    private const float STICKINESS = .2f;

    /// <summary>The share of its heat that gas keeps in each step.</summary>
    private const float KEPT_HEAT = .985f;

    private readonly int m_Width, m_Height, m_Depth;
    private readonly GasField m_Pressure, m_Outflow;
    private readonly GasField[] m_Curl;
    private GasField m_Right, m_Up, m_Back;

    public GasFlow(int width, int height, int depth)
    {
        (m_Width, m_Height, m_Depth) = (width, height, depth);
        (m_Right, m_Up, m_Back, m_Pressure, m_Outflow) = (Make(), Make(), Make(), Make(), Make());
        (Soot, Heat) = (Make(), Make());
        m_Curl = [Make(), Make(), Make(), Make()];
    }

    /// <summary>How much there is to be seen, from 0 to 1.</summary>
    public GasField Soot { get; private set; }

    public GasField Heat { get; private set; }

    /// <summary>By how much gas of full heat gets faster upwards in each step, in cells for each step.</summary>
    public required float Lift { get; init; }

    /// <summary>How much of the force that vortices lose between cells they get back.</summary>
    public required float Swirl { get; init; }

    /// <param name="burst">How much the hot gas expands in this step.</param>
    public void Step(float burst)
    {
        Push();
        Twist();
        Balance(burst);
        (GasField right, GasField up, GasField back) = (m_Right, m_Up, m_Back);
        GasField soot = Carry(Soot, right, up, back, 1), heat = Carry(Heat, right, up, back, KEPT_HEAT);
        (m_Right, m_Up, m_Back) = (Drag(right), Drag(up), Drag(back));
        (Soot, Heat) = (soot, heat);

        GasField Drag(GasField speed) => Move(Smooth(speed), right, up, back, 1);
    }

    /// <summary>Stirs the gas, in eddies of some cells.</summary>
    public void Stir(int seed, float eddy, float strength)
    {
        float[] right = m_Right.Cells, up = m_Up.Cells, back = m_Back.Cells;
        m_Up.Visit((x, y, z, i) =>
        {
            Vector3 at = new Vector3(x, y, z) / eddy;
            right[i] += strength * (Turmoil.At(at, seed) - .5f);
            up[i] += strength * (Turmoil.At(at, seed + 1) - .5f);
            back[i] += strength * (Turmoil.At(at, seed + 2) - .5f);
        });
    }

    /// <summary>Throws the gas upwards: what lies lowest stays, and what lies highest gets the full speed.</summary>
    public void Throw(float speed, float lowest, float highest)
    {
        float[] up = m_Up.Cells, soot = Soot.Cells;
        m_Up.Visit((_, y, _, i) => up[i] += speed * soot[i] * Maths.Clamp01((y - lowest) / (highest - lowest)));
    }

    private GasField Make() => new(m_Width, m_Height, m_Depth);

    private void Push()
    {
        float[] up = m_Up.Cells, heat = Heat.Cells;
        m_Up.Visit((_, _, _, i) => up[i] += Lift * heat[i]);
    }

    /// <summary>Gives vortices the force back that they lose between cells.</summary>
    private void Twist()
    {
        float[] right = m_Right.Cells, up = m_Up.Cells, back = m_Back.Cells;
        float[] x = m_Curl[0].Cells, y = m_Curl[1].Cells, z = m_Curl[2].Cells, strength = m_Curl[3].Cells;
        int row = m_Width, layer = m_Width * m_Height;
        m_Up.Visit((_, _, _, i) =>
        {
            x[i] = (back[i + row] - back[i - row] - up[i + layer] + up[i - layer]) * .5f;
            y[i] = (right[i + layer] - right[i - layer] - back[i + 1] + back[i - 1]) * .5f;
            z[i] = (up[i + 1] - up[i - 1] - right[i + row] + right[i - row]) * .5f;
            strength[i] = MathF.Sqrt(x[i] * x[i] + y[i] * y[i] + z[i] * z[i]);
        });
        m_Up.Visit((_, _, _, i) =>
        {
            float along = strength[i + 1] - strength[i - 1], upwards = strength[i + row] - strength[i - row], away = strength[i + layer] - strength[i - layer];
            float length = MathF.Sqrt(along * along + upwards * upwards + away * away);
            if (length < 1e-4f)
                return;
            float force = Swirl / length;
            right[i] += force * (upwards * z[i] - away * y[i]);
            up[i] += force * (away * x[i] - along * z[i]);
            back[i] += force * (along * y[i] - upwards * x[i]);
        });
    }

    /// <summary>Pushes the gas apart where it expands, and together or aside everywhere else.</summary>
    private void Balance(float burst)
    {
        float[] right = m_Right.Cells, up = m_Up.Cells, back = m_Back.Cells, heat = Heat.Cells, outflow = m_Outflow.Cells, pressure = m_Pressure.Cells;
        int row = m_Width, layer = m_Width * m_Height;
        m_Up.Visit((_, _, _, i) => outflow[i] =
            (right[i + 1] - right[i - 1] + up[i + row] - up[i - row] + back[i + layer] - back[i - layer]) * .5f - burst * heat[i]);
        for (int i = 0; i < BALANCING * 2; i++)
        {
            int half = i % 2;
            Parallel.For(1, m_Depth - 1, z =>
            {
                for (int y = 1; y < m_Height - 1; y++)
                {
                    for (int x = 1 + (y + z + half) % 2, at = m_Up.IndexOf(x, y, z); x < m_Width - 1; x += 2, at += 2)
                    {
                        float around = pressure[at - 1] + pressure[at + 1] + pressure[at - row] + pressure[at + row] + pressure[at - layer] + pressure[at + layer];
                        pressure[at] += STRIDE * ((around - outflow[at]) / 6 - pressure[at]);
                    }
                }
            });
        }

        m_Up.Visit((_, _, _, i) =>
        {
            right[i] -= (pressure[i + 1] - pressure[i - 1]) * .5f;
            up[i] -= (pressure[i + row] - pressure[i - row]) * .5f;
            back[i] -= (pressure[i + layer] - pressure[i - layer]) * .5f;
        });
    }

    /// <summary>Neighbouring cells slow each other down, or every other one would run ahead and leave streaks.</summary>
    private GasField Smooth(GasField speed)
    {
        GasField smooth = Make();
        float[] from = speed.Cells;
        int row = m_Width, layer = m_Width * m_Height;
        smooth.Visit((_, _, _, i) =>
        {
            float around = from[i - 1] + from[i + 1] + from[i - row] + from[i + row] + from[i - layer] + from[i + layer];
            smooth.Cells[i] = GasField.Mix(from[i], around / 6, STICKINESS);
        });
        return smooth;
    }

    /// <summary>Moves values along with the gas.</summary>
    /// <param name="way">1, or -1 to move them back.</param>
    private GasField Move(GasField values, GasField right, GasField up, GasField back, float way)
    {
        GasField moved = Make();
        moved.Visit((x, y, z, i) => moved.Cells[i] = values.At(Origin(x, y, z, i, right, up, back, way)));
        return moved;
    }

    /// <summary>Moves values and keeps them sharp: what was lost by mixing neighbours is found by moving them back, and added again.</summary>
    private GasField Carry(GasField values, GasField right, GasField up, GasField back, float kept)
    {
        GasField moved = Move(values, right, up, back, 1), returned = Move(moved, right, up, back, -1), result = Make();
        result.Visit((x, y, z, i) =>
        {
            (float least, float most) = values.RangeAt(Origin(x, y, z, i, right, up, back, 1));
            result.Cells[i] = kept * Math.Clamp(moved.Cells[i] + (values.Cells[i] - returned.Cells[i]) * .5f, least, most);
        });
        return result;
    }

    private static Vector3 Origin(int x, int y, int z, int i, GasField right, GasField up, GasField back, float way) =>
        new Vector3(x, y, z) - way * new Vector3(right.Cells[i], up.Cells[i], back.Cells[i]);
}
