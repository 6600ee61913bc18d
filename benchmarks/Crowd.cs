using System.Numerics;
using Engine;
using Engine.Graphics;
using Engine.Physics;
using Engine.Scene;
using Engine.Text;
using SkiaSharp;

namespace Quorvane.Bench;

/// <summary>A fight with nothing but the engine: monsters close in on a hero who shoots in all directions.</summary>
internal sealed class Crowd : IDisposable
{
    private const int Fighters = 300;
    private const int Projectiles = 2000;
    private const int EnemyLayer = 1;
    private const int ProjectileLayer = 2;
    private const float Field = 18;

    private static readonly string[] Kinds = ["Monster_Footman", "Monster_Archer", "Monster_Mage", "Monster_Skeleton", "Monster_Bomberman", "Monster_Spector"];

    private readonly FloatingTexts _texts;

    private static readonly string[] Damages = [.. Enumerable.Range(1, 50).Select(i => $"{i * 7.3:0.0}K")];

    public Crowd()
    {
        World.Space.LetMeet(EnemyLayer, ProjectileLayer);
        Camera = AddCamera();
        Add("Ground", Vector3.Zero).Add<GroundView>().Sprite = "ground_meadow";
        var hero = Add("Hero", Vector3.Zero).Add<PuppetView>();
        (hero.Character, hero.Size) = ("Tuskel", 1.6f);
        _texts = Add("Texts", Vector3.Zero).Add<FloatingTexts>();
        _texts.Fonts = new FontSet();
        for (var i = 0; i < Fighters; i++)
            AddMonster(i);
        for (var i = 0; i < Projectiles; i++)
            AddProjectile(i);
    }

    public World World { get; } = new(1);
    public Camera Camera { get; }
    public int Hits { get; private set; }

    /// <summary>Keeps a hundred damage numbers in the air.</summary>
    public void ShowTexts()
    {
        for (var i = 0; i < 3; i++)
        {
            var isCritical = World.Random.Chance(0.2f);
            _texts.Show(Damages[World.Random.Range(0, Damages.Length)], Flat.Direction(World.Random.Range(0f, 360)) * World.Random.Range(2, 12f),
                isCritical ? 1.3f : 1, isCritical ? SKColors.Orange : SKColors.White, isCritical ? SKColors.White : null);
        }
    }

    public void Dispose() => World.Dispose();

    private Camera AddCamera()
    {
        var rig = Add("Camera", new Vector3(0, 70, -70));
        return rig.Add<Camera>();
    }

    private void AddMonster(int number)
    {
        var monster = World.Create("Monster");
        monster.Layer = EnemyLayer;
        monster.Position = Flat.Direction(number * 137.5f) * World.Random.Range(4, Field);
        monster.Add<CircleCollider>().Radius = 0.5f;
        var puppet = monster.Add<PuppetView>();
        puppet.Character = Kinds[number % Kinds.Length];
        monster.Add<Monster>();
        monster.IsActive = true;
    }

    private void AddProjectile(int number)
    {
        var projectile = World.Create("Projectile");
        projectile.Layer = ProjectileLayer;
        projectile.Add<CircleCollider>().Radius = 0.2f;
        projectile.Add<Body>();
        var view = projectile.Add<SpriteView>();
        (view.Sprite, view.Size, view.Order) = ("trail", 0.25f, 1);
        projectile.Add<Projectile>().Crowd = this;
        projectile.IsActive = true;
    }

    private SceneObject Add(string name, Vector3 place)
    {
        var added = World.Create(name);
        added.Position = place;
        added.IsActive = true;
        return added;
    }

    private sealed class Monster : Component
    {
        private float _speed;

        protected override void Started()
        {
            _speed = World.Random.Range(0.5f, 1.5f);
            Get<PuppetView>()!.Trigger("Run");
        }

        protected override void FrameStep()
        {
            var place = Object.Position;
            Object.Position = Flat.MoveTowards(place, Vector3.Zero, _speed * World.DeltaTime);
            Get<PuppetView>()!.IsMirrored = place.X < 0;
            if (place.LengthSquared() < 4)
                Object.Position = Flat.Direction(World.Random.Range(0f, 360)) * Field;
        }
    }

    private sealed class Projectile : Component
    {
        private float _left;

        public Crowd Crowd { get; set; } = null!;

        protected override void Started() => Shoot();

        protected override void FixedStep()
        {
            _left -= World.DeltaTime;
            if (_left <= 0)
                Shoot();
        }

        protected override void ContactEnter(Collider other)
        {
            Crowd.Hits++;
            other.Get<PuppetView>()!.Trigger("Hit");
            Shoot();
        }

        /// <summary>Most fly high over the field, so that the number in flight and the number of hits are both as wanted.</summary>
        private void Shoot()
        {
            var yaw = World.Random.Range(0f, 360);
            var isHit = World.Random.Chance(0.25f);
            Object.Position = Flat.Direction(yaw) * (isHit ? 1 : Field + 2);
            Get<Body>()!.Velocity = Flat.Direction(isHit ? yaw : yaw + 90) * 8;
            Get<SpriteView>()!.Turn = yaw;
            _left = World.Random.Range(1f, 3);
        }
    }
}
