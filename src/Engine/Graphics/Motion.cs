namespace Engine.Graphics;

public enum Motion { Idle, Walk, Strike, Shoot, Cast, Death }
