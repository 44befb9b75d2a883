/*
 * Builds one inactive wheel as a template and lets Copying hang up copies of it in a grid. The
 * wheel's Turning components point at arms and faces inside the wheel, so a copy works only if its
 * references lead to its own parts. Space adds a copy, Delete takes the last one away, and M
 * mirrors them all.
 */
namespace Cindervale.Desktop;

/// <summary>A template with three levels of children and references among them, and its copies: each must turn only its own parts.</summary>
internal static class ObjectsPage
{
    public static void Build()
    {
        var room = Easel.Begin("objects", size: 10f);

        var template = new SceneObject("wheel", room, active: false);
        template.Add(Show("prop/trap_spinner_base"));
        for (int i = 0; i < 3; i++)
        {
            // The arms stand at 0, 120 and 240 degrees, and the ball sits 1.2 out from the hub.
            var arm = new SceneObject("arm", template) { LocalAngle = i * 120f };
            var ball = new SceneObject("ball", arm) { LocalPosition = new Vector2(1.2f, 0f), LocalScale = new Vector2(0.8f) };
            ball.Add(Show(i == 0 ? "prop/trap_ball_fire" : i == 1 ? "prop/trap_ball_arcane" : "prop/trap_ball_poison"));
            var face = new SceneObject("face", ball) { LocalPosition = new Vector2(0.5f, 0f), LocalScale = new Vector2(0.5f) };
            face.Add(Show("portrait/kitten"));
            // The arms turn at 60, 90 and 120 degrees a second, so they drift apart.
            template.Add(new Turning { turned = arm, speed = 60f + 30f * i });
            arm.Add(new Turning { turned = face, speed = -90f });
        }

        room.Add(new Copying { template = template, into = new SceneObject("copies", room) });
    }

    private static Sprite Show(string picture) => new() { Picture = Pictures.Get(picture), SortingLayer = SortingLayers.RoomFront };

    /// <summary>Turns another object at a steady pace.</summary>
    private sealed class Turning : Component
    {
        public SceneObject? turned;
        public float speed; // degrees a second

        public override void Frame()
        {
            // Skips a target that is unset or already gone.
            if (turned.Exists())
                turned.LocalAngle += speed * Clock.Delta;
        }
    }

    /// <summary>Hangs up copies in rows and takes them away again.</summary>
    private sealed class Copying : Component
    {
        private const int Columns = 7, Rows = 4;

        public SceneObject template = null!;
        public SceneObject into = null!;

        public override void FirstFrame()
        {
            for (int i = 0; i < Columns; i++)
                AddCopy();
        }

        public override void Frame()
        {
            // Stops at 28 copies, the size of the grid.
            if (Keys.WentDown(KeyCode.Space) && into.ChildCount < Columns * Rows)
                AddCopy();
            if (Keys.WentDown(KeyCode.Delete) && into.ChildCount > 0)
                into.Child(into.ChildCount - 1).Destroy();
            // A second press restores the first state, as the sign of x flips back.
            if (Keys.WentDown(KeyCode.M))
                into.LocalScale *= new Vector2(-1f, 1f);
        }

        private void AddCopy()
        {
            // Counted before copying, because the copy then becomes a child itself. Place 9 is
            // column 2 of row 1, hence x = -4.8 and y = 2.1.
            int place = into.ChildCount;
            var copy = template.Copy(into);
            copy.LocalPosition = new Vector2(place % Columns * 4.8f - 14.4f, 6.5f - place / Columns * 4.4f);
            copy.Active = true; // as inactive as its template until now
        }
    }
}
